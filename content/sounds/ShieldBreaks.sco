; A pane gives way.
; family effect

;           start  length  dB   hertz  ring  hard  glide
i "tick"    0      0.105   -8   3000   0.07  0.1
i "skin"    0      0.135   -11  160    0.09  0.7
i "glass"   0      0.375   -9   1047   0.25  0.9
i "shards"  0.02   0.45    -11  2900   0.16  42    2000
