; A finger sets it going, and it runs down, tick by tick.
i "air"    0     0.7  -10  700   400
i "knock"  0     0.1  -1   520   0.5
i "knock"  0.08  0.1  -3   560   0.5
i "knock"  0.17  0.1  -4   540   0.5
i "knock"  0.29  0.1  -6   560   0.5
i "knock"  0.46  0.1  -8   540   0.5
i "bell"   0.62  0.7  -9   9.09
