; A flat stone touches the water once.
; family pickup
; takes 3

; The takes are A, C sharp and E, so that a heap of gems plays a tune.
#define NOTE #2^((4.5*$TAKE.-0.5*$TAKE.*$TAKE.)/12)#

;          start  length  dB   hertz          ring   hard  glide
i "drop"   0      0.14    -7   [440*$NOTE.]   0.1    0.5
i "tick"   0      0.04    -18  1200           0.02   0.2
