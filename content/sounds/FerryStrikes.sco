; A hull runs onto the stones.
; family special
;            start  length  dB   hertz  ring   hard  glide
i "skin"     0      1       -6   49     0.65   0.8
i "metal"    0      1       -9   131    0.7    0.9   123
i "clatter"  0.03   0.6     -13  600    0.06   34    380
i "chain"    0.05   0.5     -18  900    0.08   24
