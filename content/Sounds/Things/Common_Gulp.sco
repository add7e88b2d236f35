; Three gulps, and: ah.
i "drop"   0     0.1   0   330
i "drop"   0.08  0.1   -4  540
i "drop"   0.34  0.1   0   310
i "drop"   0.42  0.1   -4  510
i "drop"   0.68  0.1   -1  340
i "drop"   0.76  0.1   -5  550
i "talk"   1.05  0.45  -4  8.07  8.04  8.00  1      1  1
