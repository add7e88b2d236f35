; Hoo, says the owl. Hoo-hoo.
i "whistle"  0     0.22  0   440  466  0
i "whistle"  0.42  0.1   -4  440  440  0
i "whistle"  0.58  0.34  0   466  415  7
i "air"      0     0.9   -24  600  500  1  0.1
