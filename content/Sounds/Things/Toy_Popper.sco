; Bang! Paper snakes fly out and come down.
i "crumb"   0     0.06  0    700
i "knock"   0     0.1   0    260   0.5
i "air"     0.02  0.35  -13  700   1900  1.5  0.05
i "crumbs"  0.1   0.9   -8   1800  45    1    0.02
i "bells"   0.12  0.6   -12  10.00 12    1
