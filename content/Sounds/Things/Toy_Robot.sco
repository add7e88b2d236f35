; A robot counts to three, and turns its head.
i "bar"    0     0.1   0    9.00
i "bar"    0.13  0.1   0    9.04
i "bar"    0.26  0.1   0    9.07
i "hum"    0.4   0.34  -10  240  330
i "knock"  0.74  0.1   -5   620  0.6
