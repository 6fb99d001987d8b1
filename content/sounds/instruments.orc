; The toy orchestra that plays every sound and every piece of music. A note in a recipe reads
;
;     i "instrument"  start  length  dB  hertz  ring  hardness  glide  place
;
; length     seconds until the note is damped
; ring       struck and plucked things: seconds in which they die away by 40 dB; blown things: seconds in which they swell
; hardness   0 is felt and 1 is steel; for air, 0 is a broad hiss and 1 almost a whistle
; glide      the hertz that the note has reached at its end (may be left out)
; place      -1 is left and 1 is right, for places and music (may be left out)

0dbfs = 1
seed $SEED

gaLeft  init 0
gaRight init 0

; ---------------------------------------------------------------- what all instruments share

; These see the values of a note only up to the last one that its instrument names: so every instrument hands over the place, p9.

; Damps the note at its end, and sends it into the room.
opcode Send, 0, ai
    aSound, iPlace xin
    iDamping = min(0.02, p3 / 3)
    aSound  *= ampdb(p4) * linseg:a(1, p3 - iDamping, 1, iDamping, 0)
    iAngle   = (iPlace + 1) * $M_PI_4
    gaLeft  += aSound * cos(iAngle)
    gaRight += aSound * sin(iAngle)
endop

opcode Pitch, k, 0
    xout expon:k(p5, p3, p8 > 0 ? p8 : p5)
endop

opcode Dying, a, i
    iRing xin
    xout expon:a(1, iRing, 0.01)
endop

opcode Hiss, a, 0
    xout random:a(-1, 1)
endop

; One of the tones in a struck thing: its ratio to the pitch, its strength, its share of the ring.
opcode Partial, a, kiii
    kHertz, iRatio, iStrength, iShare xin
    iAudible = p5 * iRatio < 16000 ? iStrength : 0
    xout oscili:a(Dying(p6 * iShare) * iAudible, kHertz * iRatio)
endop

; The tick of the mallet. A soft one also takes a little longer to set the thing ringing.
opcode Mallet, a, a
    aBody xin
    aTick = butterlp(butterhp(Hiss(), min(p5, 3000)), 1500 + 7000 * p7) * Dying(0.012) * p7
    xout (aBody + aTick) * linseg:a(0, 0.0003 + 0.002 * (1 - p7), 1, 1, 1)
endop

; Four partials. The higher ones answer to a hard mallet, and each rings iShare as long as the one below.
opcode Struck, a, iiii
    iSecond, iThird, iFourth, iShare xin
    kHertz = Pitch()
    iBright = 0.2 + 0.6 * p7
    aBody  = Partial(kHertz, 1, 1, 1)
    aBody += Partial(kHertz, iSecond, iBright, iShare)
    aBody += Partial(kHertz, iThird, iBright ^ 2, iShare ^ 2)
    aBody += Partial(kHertz, iFourth, iBright ^ 3, iShare ^ 3)
    xout Mallet(aBody * 0.6)
endop

; Rises in "ring" seconds and sinks through the rest of the note.
opcode Swell, a, 0
    iRise = limit(p6, 0.001, p3 * 0.95)
    xout transeg:a(0.06, iRise, 1, 1, p3 - iRise, -2.5, 0) * linseg:a(0, 0.001, 1, 1, 1)
endop

; Many small notes of another instrument at uneven times, fading by iFade dB. Here "hardness" is the number of notes a second.
opcode Scatter, 0, Siiii
    SInstrument, iHardness, iSpread, iFade, iPlace xin
    iAt = 0
    while iAt < p3 do
        iHertz = p5 * (p8 > 0 ? p8 / p5 : 1) ^ (iAt / p3) * 2 ^ random:i(-iSpread, iSpread)
        iLevel = p4 - iFade * iAt / p3 - (iAt > 0 ? random:i(0, 9) : 0)
        iRing  = p6 * random:i(0.6, 1.2)
        schedule SInstrument, iAt, iRing * 1.5, iLevel, iHertz, iRing, iHardness, 0, limit(iPlace + random:i(-0.35, 0.35), -1, 1)
        iAt += random:i(0.25, 1.75) / p7
    od
endop

; ---------------------------------------------------------------- struck

instr wood
    Send Struck(2.76, 5.4, 8.9, 0.6), p9
endin

instr marimba
    Send Struck(4, 9.2, 16, 0.3), p9
endin

instr metal
    Send Struck(1.59, 2.92, 4.16, 0.8), p9
endin

instr glass
    Send Struck(2.32, 4.25, 6.63, 0.55), p9
endin

; A cast bell: the hum an octave below, the minor third that makes it sad, and a twin of its note that makes it waver.
instr bell
    kHertz = Pitch()
    aBody  = Partial(kHertz, 0.5, 0.35, 1) + Partial(kHertz, 1, 0.7, 0.85) + Partial(kHertz, 1.004, 0.25, 0.85)
    aBody += Partial(kHertz, 1.19, 0.4, 0.6) + Partial(kHertz, 1.5, 0.2, 0.5) + Partial(kHertz, 2, 0.7, 0.55)
    aBody += Partial(kHertz, 3, 0.5 * p7, 0.35) + Partial(kHertz, 4.07, 0.4 * p7, 0.25) + Partial(kHertz, 5.43, 0.3 * p7, 0.15)
    Send Mallet(aBody * 0.35), p9
endin

; A drum. Its skin is tighter while the stick presses it.
instr skin
    kHertz = Pitch() * (1 + 0.8 * expon:k(1, 0.05, 0.02))
    aBody  = Partial(kHertz, 1, 1, 1) + Partial(kHertz, 1.59, 0.5, 0.5) + Partial(kHertz, 2.14, 0.35, 0.35) + Partial(kHertz, 2.92, 0.3 * p7, 0.3)
    aSlap  = butterbp(Hiss(), 900, 1200) * Dying(0.05) * p7 * 1.5
    Send Mallet(aBody * 0.55 + aSlap), p9
endin

; A drop that falls into water: its bubble rings, and rises.
instr drop
    aSound = oscili:a(Dying(p6), expon:k(p5, p6, p5 * (1.3 + p7)))
    Send aSound * linseg:a(0, 0.0015, 1, 1, 1), p9
endin

; A snap of paper, a grain of grit, one drop of rain.
instr tick
    aSound = butterbp(Hiss(), p5, p5 * (1.2 - p7)) * Dying(p6)
    Send aSound * sqrt(6000 / p5) * 1.5, p9
endin

; ---------------------------------------------------------------- plucked and bowed

instr rope
    kHertz = Pitch()
    aWave  = vco2(0.8, kHertz, 2, 0.3) + oscili:a(0.7, kHertz)
    kOpen  = kHertz * (2.5 + 14 * p7 * expon:k(1, p6 * 0.6, 0.05))
    Send butterlp(aWave, min:k(kOpen, k(12000))) * Dying(p6) * linseg:a(0, 0.003, 0.6, 1, 0.6), p9
endin

; Rope or wood under strain. It slips "hertz" times a second, and the harder, the higher it rings.
instr creak
    aSlips = mpulse(1, 1 / (Pitch() * (1 + randi:k(0.18, 23))))
    iVoice = 350 + 1100 * p7
    aBody  = butterbp(aSlips, iVoice, 70) + butterbp(aSlips, iVoice * 1.83, 110) * 0.6 + butterbp(aSlips, iVoice * 3.1, 200) * 0.25
    Send aBody * 45 * Swell(), p9
endin

; ---------------------------------------------------------------- blown

; A small reed organ: two tongues, not quite in tune, and bellows that tremble.
instr reed
    kHertz  = Pitch()
    aTongue = vco2(0.4, kHertz * 0.9985, 2, 0.32) + vco2(0.35, kHertz * 1.002)
    aTone   = butterlp(aTongue, min(p5 * 2 + 3200 * p7, 9000))
    iRise   = limit(p6, 0.004, p3 * 0.45)
    iFall   = limit(p6 * 1.5, 0.03, p3 * 0.5)
    Send aTone * (1 + oscili:a(0.07, 5.2)) * linseg:a(0, 0.002, 0.08, iRise, 1, p3 - iRise - iFall, 0.85, iFall, 0), p9
endin

; The same organ in an old film: a small loudspeaker, and a reel that doesn't run evenly.
instr tin
    kHertz  = Pitch() * (1 + 0.006 * sin(2 * $M_PI * 0.55 * times:k()))
    aTongue = vco2(0.5, kHertz, 2, 0.14) + vco2(0.3, kHertz * 2.004, 2, 0.2)
    aTone   = butterlp(butterhp(butterhp(aTongue, 600), 600), 3200)
    iRise   = limit(p6, 0.004, p3 * 0.45)
    iFall   = limit(p6 * 1.5, 0.03, p3 * 0.5)
    Send aTone * (0.5 + p7) * linseg:a(0, iRise, 1, p3 - iRise - iFall, 0.85, iFall, 0), p9
endin

; A creature's throat: a reed that quavers behind a mouth. Hardness opens the mouth from "oo" to "ah".
instr throat
    aTongue = vco2(1, Pitch() * (1 + oscili:k(0.025, 7))) + Hiss() * 0.25
    aMouth  = butterbp(aTongue, 330 + 480 * p7, 130) + butterbp(aTongue, 800 + 500 * p7, 160) * 0.7 + butterbp(aTongue, 2600, 250) * 0.3
    Send aMouth * 2.5 * Swell(), p9
endin

; Paper through the air, spray, breath.
instr air
    kHertz = Pitch()
    kWidth = kHertz * (1.3 - 1.25 * p7)
    aBand  = butterlp(butterbp(Hiss(), kHertz, kWidth), min:k(kHertz * 3, k(14000)))
    Send aBand * sqrt(6000 / kWidth) * Swell(), p9
endin

; Air that never rests, for places. It comes and goes in "ring" seconds: let it last that much longer than the loop, and there is no seam.
instr wind
    kHertz = Pitch() * (1 + jspline:k(0.25, 0.2, 0.7))
    kWidth = kHertz * (1.3 - 1.25 * p7)
    aBand  = butterlp(butterbp(Hiss(), kHertz, kWidth), min:k(kHertz * 3, k(14000)))
    Send aBand * sqrt(6000 / kWidth) * (1 + jspline:k(0.25, 0.3, 1)) * sqrt(abs(linen:a(1, p6, p3, p6))), p9
endin

; ---------------------------------------------------------------- many small things at once

instr chain
    Scatter "metal", 0.8, 0.35, 10, p9
endin

instr clatter
    Scatter "wood", 0.7, 0.45, 12, p9
endin

instr shards
    Scatter "glass", 0.7, 0.6, 14, p9
endin

instr crumple
    Scatter "tick", 0.5, 0.9, 10, p9
endin

instr bubbles
    Scatter "drop", 0.4, 0.7, 10, p9
endin

instr rain
    Scatter "tick", 0.7, 1, 0, p9
endin

; ---------------------------------------------------------------- the room

; Added to every recipe by the program that bakes it: start, length, share, size. Nothing is heard without it.
instr room
    aLeft  = butterhp(gaLeft, 35)
    aRight = butterhp(gaRight, 35)
    denorm aLeft, aRight
    aEchoLeft, aEchoRight reverbsc aLeft, aRight, p5, 5500, sr, 0.3
    aLeft  += aEchoLeft * p4
    aRight += aEchoRight * p4
    if nchnls == 1 then
        outch 1, aLeft + aRight
    else
        outch 1, aLeft, 2, aRight
    endif
    clear gaLeft, gaRight
endin
