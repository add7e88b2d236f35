; What is in it? It is shaken, and paper rustles.
i "crumbs"  0     0.5   -5  1900  50   0  0.03
i "knock"   0     0.1   0   380   0.2
i "knock"   0.14  0.1   -3  420   0.2
i "knock"   0.28  0.1   -1  360   0.2
i "bar"     0.28  0.1   -9  9.04
