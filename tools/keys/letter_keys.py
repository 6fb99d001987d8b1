#!/usr/bin/env python3
"""Draws the paper keys for the buttons of gamepads and mice: draws content/art/keys anew, and lists the drawings in the icon tables of
TallivarGameConfigSetting. Controls that aren't named here fall back on one that is. The keys of a keyboard aren't drawn, because their
letters differ from one to the next: the template "action_key" writes them."""
import re
import textwrap
from pathlib import Path
from xml.sax.saxutils import escape

CONTENT = Path(__file__).resolve().parents[2] / "content"
PAPER, NIGHT, INK, UNLIT, LIT = "#f4ead7", "#141a2e", "#0b0f1e", "#b9b4b0", "#d95a2a"
HEIGHT = 56
TURNS = {"Up": 0, "Right": 90, "Down": 180, "Left": 270}


def letters(text, size=32, colour=NIGHT):
    """What stands on a cap is drawn around (0, 0), and says how wide the cap has to be."""
    width = max(HEIGHT, round(len(text) * size * 0.42) + 26)
    return width, f'<text y="{size * 0.36:g}" font-family="Smiley Sans" font-size="{size}" fill="{colour}" text-anchor="middle">{escape(text)}</text>'


def shape(path, turn=0, colour=NIGHT):
    return f'<path d="{path}" transform="rotate({turn})" fill="{colour}"/>'


def action_button(place):
    """Letters differ from pad to pad; places don't."""
    disc = '<circle cy="-13" r="{}" transform="rotate({})" fill="{}"/>'
    return HEIGHT, "".join(disc.format(9, turn, LIT) if way == place else disc.format(6.5, turn, NIGHT) for way, turn in TURNS.items())


def numbered_button(number):
    """For pads of unknown makes, of which only the order of the buttons is known."""
    return HEIGHT, f'<circle r="20" fill="{NIGHT}"/>' + letters(str(number), 28, PAPER)[1]


def d_pad(place):
    arm = "M-7-21H7V-9L0-2L-7-9Z"
    return HEIGHT, "".join(shape(arm, turn, NIGHT if way == place else UNLIT) for way, turn in TURNS.items())


def stick(side, way):
    return HEIGHT, f'<circle r="14" fill="none" stroke="{NIGHT}" stroke-width="2.5"/>' + letters(side[0], 20)[1] + shape("M0-26L8-17H-8Z", TURNS[way])


def gamepad():
    printed = {"LeftBumper": "LB", "RightBumper": "RB", "LeftTrigger": "LT", "RightTrigger": "RT", "LeftStickButton": "L3",
               "RightStickButton": "R3", "Select": "Select", "Start": "Start", "Menu": "Menu", "View": "View", "System": "Home", "Create": "Share"}
    caps = {name: letters(text) for name, text in printed.items()}
    caps |= {f"Action{n}": action_button(way) for n, way in enumerate(["Down", "Right", "Left", "Up"], 1)}
    caps |= {f"DPad{way}": d_pad(way) for way in TURNS}
    caps |= {f"{side}Stick{way}": stick(side, way) for side in ("Left", "Right") for way in TURNS}
    return caps | {f"Button{n}": numbered_button(n + 1) for n in range(20)}


def mouse():
    """Seen from above, with the button lit. The buttons at its side have numbers."""
    body = f'<path d="M-9-23H9L16-16V14L7 23H-7L-16 14V-16Z" fill="none" stroke="{NIGHT}" stroke-width="3"/>'
    seams = f'<path d="M-16-1H16M0-23V-1" fill="none" stroke="{NIGHT}" stroke-width="3"/>'
    lit = {"LeftButton": "M-9-23H0V-1H-16V-16Z", "RightButton": "M9-23H0V-1H16V-16Z", "MiddleButton": "M-5-19H5V-4H-5Z"}
    caps = {name: (HEIGHT, shape(path, colour=LIT) + body + seams) for name, path in lit.items()}
    caps["MiddleButton"] = (HEIGHT, body + seams + shape(lit["MiddleButton"], colour=LIT))
    return caps | {f"Button{n}": (HEIGHT, body + letters(str(n), 30)[1]) for n in range(4, 10)}


def draw(name, width, face):
    (CONTENT / "art/keys" / f"{name}.svg").write_text(f'''\
<svg xmlns="http://www.w3.org/2000/svg" viewBox="-4 -4 {width + 8} {HEIGHT + 8}">
  <!-- Drawn by tools/keys/letter_keys.py. -->
  <g id="{name}">
    <polygon points="0,0 {width - 10},0 {width},10 {width},{HEIGHT} 10,{HEIGHT} 0,{HEIGHT - 10}" fill="{PAPER}" stroke="{INK}" stroke-width="6" paint-order="stroke"/>
    <g transform="translate({width / 2:g} {HEIGHT / 2:g})">{face}</g>
  </g>
  <rect id="{name}.rect" x="0" y="0" width="{width}" height="{HEIGHT}" fill="none"/>
</svg>
''')


def main():
    settings_file = CONTENT / "settings/TallivarGameConfigSetting.json"
    settings = settings_file.read_text()
    for device, caps, table in [("Mouse", mouse(), "mouseButtonTipSprites"), ("Gamepad", gamepad(), "gamepadInputControlTipSprites")]:
        for name, (width, face) in caps.items():
            draw(f"{device}_{name}", width, face)
        rows = textwrap.fill(", ".join(f'"{name}":"keys/{device}_{name}"' for name in caps), 130, initial_indent="    ", subsequent_indent="    ")
        settings = re.sub(rf'"{table}": {{[^}}]*}}', f'"{table}": {{\n' + rows.replace('":"', '": "') + "\n  }", settings)
    settings_file.write_text(settings)


main()
