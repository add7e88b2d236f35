; A tap hisses, and water comes down from the shower for a while.
i "air"    0     0.3  -5   700   1800
i "drops"  0     2.2  0    900   46
i "drops"  0.1   2    -5   480   14
i "air"    0     2.2  -11  1800  1500  1  0.5
