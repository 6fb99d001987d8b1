; An empty glass is set down.
; family pickup

;          start  length  dB   hertz  ring  hard
i "wood"   0      0.105   -8   240    0.07  0.4
i "glass"  0.002  0.75    -11  1245   0.5   0.5
i "glass"  0.05   0.525   -19  1245   0.35  0.6
