namespace Velmora.BasicLib.Interface;

public interface IDestroy
{
    void Destroy();
}
