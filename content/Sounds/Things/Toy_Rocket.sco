; Three, two, one: off it goes, as far as the arm is long.
i "crumbs"   0     0.9   -6   600   90    0    0.03
i "air"      0     1.1   -1   350   1700  1.5  0.4
i "whistle"  0.1   0.95  -8   300   900   11
