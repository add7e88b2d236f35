; A star blinks.
i "bell"  0     0.4   -3  10.04
i "bell"  0.09  0.9   0   10.09
i "bells" 0.15  0.5   -14 10.09  9  1
