namespace Velmora.Engine;

/// <summary>A task that runs other tasks, its children.</summary>
internal abstract class Branch : TreeTask
{
    public TreeTask[] Children { get; set; } = [];

    internal override bool IsQuestion => Array.TrueForAll(Children, static child => child.IsQuestion);

    internal override void End()
    {
        if (IsActive)
        {
            foreach (TreeTask child in Children)
            {
                child.End();
            }
            base.End();
        }
    }
}

/// <summary>Runs one child after the other until one fails.</summary>
internal sealed class Sequence : Branch
{
    private int _at;

    protected override void OnStart() => _at = 0;

    protected override TreeStatus OnUpdate()
    {
        for (; _at < Children.Length; _at++)
        {
            TreeStatus status = Children[_at].Tick();
            if (status != TreeStatus.Success)
            {
                return status;
            }
        }
        return TreeStatus.Success;
    }

    internal override bool Opens()
    {
        int answered = 0;
        while (answered < Children.Length && Children[answered].IsQuestion)
        {
            if (!IsYes(Children[answered]))
            {
                return false;
            }
            answered++;
        }
        if (answered > 0)
        {
            Begin();
            _at = answered;
        }
        return answered > 0;
    }
}

/// <summary>Runs one child after the other until one succeeds. A child with <see cref="TreeTask.Abort"/> can take over from later ones.</summary>
internal sealed class Selector : Branch
{
    private int _at;

    protected override void OnStart() => _at = 0;

    protected override TreeStatus OnUpdate()
    {
        for (int i = 0; i < _at; i++)
        {
            if (Children[i].Abort && Children[i].Opens())
            {
                Children[_at].End();
                _at = i;
            }
        }
        for (; _at < Children.Length; _at++)
        {
            TreeStatus status = Children[_at].Tick();
            if (status != TreeStatus.Failure)
            {
                return status;
            }
        }
        return TreeStatus.Failure;
    }
}

/// <summary>Runs all children at once, until one fails or all have succeeded.</summary>
internal sealed class Parallel : Branch
{
    private bool[] _hasSucceeded = [];

    protected override void OnStart()
    {
        Array.Resize(ref _hasSucceeded, Children.Length);
        Array.Clear(_hasSucceeded);
    }

    protected override TreeStatus OnUpdate()
    {
        bool isDone = true;
        for (int i = 0; i < Children.Length; i++)
        {
            TreeStatus status = _hasSucceeded[i] ? TreeStatus.Success : Children[i].Tick();
            if (status == TreeStatus.Failure)
            {
                return status;
            }
            _hasSucceeded[i] = status == TreeStatus.Success;
            isDone &= _hasSucceeded[i];
        }
        return isDone ? TreeStatus.Success : TreeStatus.Running;
    }
}

/// <summary>Runs its child again and again, whatever the result, at most once a tick.</summary>
internal sealed class Repeat : Branch
{
    internal override bool IsQuestion => false;

    protected override TreeStatus OnUpdate()
    {
        Children[0].Tick();
        return TreeStatus.Running;
    }
}

/// <summary>Swaps success and failure of its child.</summary>
internal sealed class Invert : Branch
{
    protected override TreeStatus OnUpdate() => Children[0].Tick() switch
    {
        TreeStatus.Success => TreeStatus.Failure,
        TreeStatus.Failure => TreeStatus.Success,
        _ => TreeStatus.Running,
    };
}
