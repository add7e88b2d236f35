; A rubber duck is pressed, and breathes in again.
i "whistle"  0     0.13  0    880   1400  28
i "air"      0     0.13  -18  1500  2200  1  0.03
i "whistle"  0.2   0.17  -5   1320  780   34
i "air"      0.2   0.2   -17  1700  900   1  0.04
