using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.ExceptionServices;

namespace Velmora.Engine;

/// <summary>What runs in place of a method.</summary>
/// <param name="method">The method, with all type arguments.</param>
/// <param name="frame">A place for the result, then the object unless the method is static, then the arguments.
/// What is written here goes back to the caller; it must have the exact types.</param>
/// <returns>False when the method's own body must run.</returns>
internal delegate bool PatchFunction(MethodBase method, object?[] frame);

/// <summary>
/// A replaced method. Compiled methods look at a slot of their own first, which is empty until they are replaced;
/// the look is woven in after compilation.
/// </summary>
[SetUpOnce]
public sealed class HotPatch
{
    private const BindingFlags Declared = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Dictionary<FieldInfo, HotPatch> s_installed = [];
    private static readonly Dictionary<(Module, int), FieldInfo?> s_slots = [];

    // The patch whose method runs its own body when it is entered next.
    [ThreadStatic]
    private static HotPatch? t_passing;

    private readonly PatchFunction _function;

    // A new host finds every method as it was compiled.
    static HotPatch() => StaticState.Report(clear: RemoveAll, setUp: null);

    private HotPatch(PatchFunction function) => _function = function;

    /// <summary>Called by a replaced method. False when its own body must run.</summary>
    /// <param name="patch">What the method's slot holds.</param>
    public static bool Answer(HotPatch? patch, object?[] frame, RuntimeMethodHandle method, RuntimeTypeHandle type) =>
        // Scripts live on the main thread; elsewhere methods keep their own bodies.
        patch is not null && !Passes(patch) && MainThread.IsCurrent && patch._function(MethodBase.GetMethodFromHandle(method, type)!, frame);

    /// <summary>Whether only the method's own body is wanted. A replaced constructor asks before anything else, since its object is made already.</summary>
    public static bool Passes(HotPatch? patch)
    {
        if (patch is null || patch != t_passing)
        {
            return false;
        }
        t_passing = null;
        return true;
    }

    internal static bool IsOpen(MethodBase method) => FindSlot(method) is not null;

    /// <summary>Sends all calls of the method to the function, or back to its own body when there is none.</summary>
    internal static void Replace(MethodBase method, PatchFunction? function)
    {
        FieldInfo slot = FindSlot(method) ?? throw new InvalidOperationException($"{method.DeclaringType}.{method.Name} cannot be replaced: it is exempt from hot patches.");
        if (function is null)
        {
            s_installed.Remove(slot);
            slot.SetValue(null, null);
        }
        else
        {
            slot.SetValue(null, s_installed[slot] = new HotPatch(function));
        }
    }

    /// <summary>Runs the method's own body, whatever replaces it. A constructor runs what follows its base constructor.</summary>
    internal static object? RunBody(MethodBase method, object? target, object?[] arguments)
    {
        t_passing = FindSlot(method) is { } slot ? s_installed.GetValueOrDefault(slot) : null;
        try
        {
            return method is MethodInfo { IsVirtual: true, IsFinal: false, DeclaringType.IsValueType: false } overridable
                ? InvokeExactly(overridable, target, arguments)
                : method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        }
        finally
        {
            t_passing = null;
        }
    }

    private static void RemoveAll()
    {
        foreach (FieldInfo slot in s_installed.Keys)
        {
            slot.SetValue(null, null);
        }
        s_installed.Clear();
    }

    private static FieldInfo? FindSlot(MethodBase method)
    {
        if (!s_slots.TryGetValue((method.Module, method.MetadataToken), out FieldInfo? slot))
        {
            // The weaver names a slot after the class and the method's place in it.
            Type type = method.DeclaringType!;
            int first = type.GetMembers(Declared).OfType<MethodBase>().Min(static member => member.MetadataToken);
            string name = (type.IsGenericType ? type.GetGenericTypeDefinition() : type).FullName!;
            slot = type.Assembly.GetType("HotPatchSlots")?.GetField($"{name}#{method.MetadataToken - first}", Declared);
            s_slots[(method.Module, method.MetadataToken)] = slot;
        }
        return slot;
    }

    // MethodInfo.Invoke would call the override of the object's own class instead.
    private static object? InvokeExactly(MethodInfo method, object? target, object?[] arguments)
    {
        Type signature = Expression.GetDelegateType([.. method.GetParameters().Select(static parameter => parameter.ParameterType), method.ReturnType]);
        Delegate body = (Delegate)Activator.CreateInstance(signature, target, method.MethodHandle.GetFunctionPointer())!;
        try
        {
            return body.DynamicInvoke(arguments);
        }
        catch (TargetInvocationException failure)
        {
            ExceptionDispatchInfo.Throw(failure.InnerException!);
            throw;
        }
    }
}
