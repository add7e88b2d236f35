; Something good meets the hot grill.
i "air"     0    0.5  0    3500  1800  1
i "crumbs"  0    1.8  0    2200  60    1  0.006
i "air"     0.2  2    -7   2500  2000  1.5
i "drops"   0.3  1.4  -8   600   10
