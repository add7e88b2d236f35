; Blub, says the fish. Blub, blub.
i "drop"  0     0.1   0   330
i "drop"  0.17  0.1   -3  420
i "drop"  0.29  0.1   -2  520
i "talk"  0     0.14  -8  240  300  340  6  5  6  1.3
