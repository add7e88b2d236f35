; A bear has a voice in its tummy, and it comes out when he leans over.
i "talk"   0     0.7   0    150  190  120  5  1  5  1
i "air"    0     0.7   -14  500  300  1  0.1
i "knock"  0     0.1   -8   260  0.1
