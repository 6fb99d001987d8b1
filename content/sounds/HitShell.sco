; A crab's back cracks.
; family blow

;            start  length  dB   hertz  ring   hard
i "wood"     0      0.12    -7   930    0.08   0.7
i "wood"     0.014  0.09    -9   1340   0.06   0.7
i "skin"     0      0.135   -10  190    0.09   0.4
i "crumple"  0.01   0.07    -15  3600   0.012  100
