; Quack! And once more.
i "talk"   0     0.13  0   310  380  300  2  1  2  1.3
i "crumb"  0     0.05  -9  1100
i "talk"   0.22  0.2   -2  320  390  250  2  1  3  1.3
i "crumb"  0.22  0.05  -11 1100
