// Static engine classes speak for one running host, so hosts run one after the other.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
