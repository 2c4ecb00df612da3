namespace Velmora.Engine;

/// <summary>Pixels to draw on: a rectangle of a framebuffer, counted from its lower left corner. Framebuffer 0 is the window.</summary>
internal readonly unsafe record struct Area(uint Frame, int X, int Y, int Width, int Height)
{
    /// <summary>Whatever is drawn from now on goes here.</summary>
    public void Begin(Gl gl)
    {
        gl.BindFramebuffer(Gl.Framebuffer, Frame);
        gl.Viewport(X, Y, Width, Height);
    }

    /// <summary>Begins here and empties what the bits name.</summary>
    public void Clear(Gl gl, uint bits)
    {
        Begin(gl);
        gl.DepthMask(1);
        if (Frame != 0)
        {
            gl.Clear(bits);
            return;
        }
        // The window may be larger.
        gl.Enable(Gl.ScissorTest);
        gl.Scissor(X, Y, Width, Height);
        gl.Clear(bits);
        gl.Disable(Gl.ScissorTest);
    }

    /// <summary>Copies the picture, as large as it is there.</summary>
    public void CopyTo(Gl gl, in Area other, int filter = Gl.Nearest, uint bits = Gl.ColorBit)
    {
        gl.BindFramebuffer(Gl.ReadFramebuffer, Frame);
        gl.BindFramebuffer(Gl.DrawFramebuffer, other.Frame);
        gl.BlitFramebuffer(X, Y, X + Width, Y + Height, other.X, other.Y, other.X + other.Width, other.Y + other.Height, bits, (uint)filter);
    }
}
