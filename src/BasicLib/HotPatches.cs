// Of this library scripts can replace only the timers.
[assembly: HotPatch(typeof(BaseTimer), typeof(Timer), typeof(OnceTime), typeof(TimeSystem))]
