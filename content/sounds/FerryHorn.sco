; The horn, too near, with steam in it.
; family special
;            start  length  dB   hertz  ring   hard  glide
i "reed"     0      1.15    -8   87     0.05   0.55
i "reed"     0      1.15    -10  123    0.06   0.55
i "reed"     0      1.15    -16  175    0.08   0.5
i "air"      0      1.1     -22  3200   0.05   0.3   2400
