; Is it on? Two taps with a finger, and somebody breathes into it.
i "knock"  0     0.1   0    330  0.2
i "knock"  0.19  0.1   -1   330  0.2
i "crumb"  0.19  0.03  -12  900
i "air"    0.42  0.4   -10  700  1200  1.5
