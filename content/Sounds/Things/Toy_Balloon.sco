; A finger rubs over a balloon.
i "whistle"  0     0.09  0   620  760  45
i "whistle"  0.12  0.14  -2  700  980  50
i "knock"    0     0.1   -4  300  0
i "crumb"    0.12  0.03  -8  1200
