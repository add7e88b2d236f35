; A wand is waved, and a few stars stay in the air.
i "air"   0     0.4   -17  900    2000  1  0.05
i "bell"  0     0.3   -5   9.07
i "bell"  0.07  0.3   -4   9.09
i "bell"  0.14  0.3   -3   10.00
i "bell"  0.21  0.3   -2   10.02
i "bell"  0.28  0.6   0    10.04
i "bells" 0.4   0.6   -10  10.00  11  1
