// The game lives in process-wide singletons, so the tests of one project take turns; projects run side by side.
[assembly: Xunit.CollectionBehavior(DisableTestParallelization = true)]
