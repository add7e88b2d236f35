; A small key on its ring.
i "bell"   0     0.2   0    1760
i "bell"   0.06  0.2   -5   2110
i "bell"   0.15  0.25  -3   1890
i "crumb"  0     0.01  -6   2200
i "crumb"  0.15  0.01  -9   2200
