// The launch runs before scripts and brings them up to date, so they cannot replace it.
[assembly: NoHotPatch("Launch")]
