namespace Velmora.Engine;

// Interfaces for touch events. An event goes to the nearest element, from the one that was hit upward,
// on which somebody handles it; there it goes to all who do. Enter and exit go to every element that is entered or left.
// Methods with a body here are optional.

/// <summary>Handles touches that begin here, and their end.</summary>
public interface IPressHandler
{
    void OnPointerDown(PointerEvent e);

    /// <summary>The touch that began here has ended, wherever it is now, or has become the drag of another element.</summary>
    void OnPointerUp(PointerEvent e)
    {
    }
}

/// <summary>Handles clicks: touches that begin and end on the same element without a drag.</summary>
public interface IClickHandler
{
    /// <summary>Whether a click here is meant for the element; otherwise those above it are asked.</summary>
    bool TakesClick(PointerEvent e) => true;

    void OnPointerClick(PointerEvent e);
}

/// <summary>Handles the pointer entering and leaving the element and those below it.</summary>
public interface IHoverHandler
{
    void OnPointerEnter(PointerEvent e)
    {
    }

    void OnPointerExit(PointerEvent e)
    {
    }
}

/// <summary>Can be dragged.</summary>
public interface IDragHandler
{
    /// <summary>Whether a drag that begins like this is meant for the element; otherwise those above it are asked.</summary>
    bool TakesDrag(PointerEvent e) => true;

    /// <summary>A touch began that may become a drag.</summary>
    void OnDragPossible(PointerEvent e)
    {
    }

    void OnBeginDrag(PointerEvent e)
    {
    }

    void OnDrag(PointerEvent e)
    {
    }

    void OnEndDrag(PointerEvent e)
    {
    }
}

/// <summary>Handles drops: a drag that ends over this element. Runs before the dragged element's own end of the drag.</summary>
public interface IDropHandler
{
    void OnDrop(PointerEvent e);
}

/// <summary>Handles the mouse wheel.</summary>
public interface IScrollHandler
{
    void OnScroll(PointerEvent e);
}

/// <summary>Can be selected: the Return key, and all typing, is then meant for it.</summary>
public interface ISelectHandler
{
    void OnSelect();

    void OnDeselect();
}

/// <summary>Handles the Return key while the element is selected.</summary>
public interface ISubmitHandler
{
    void OnSubmit();
}
