#!/usr/bin/env python3
"""Writes the long, regular tables of the first game from the few numbers below, and prints how much work each wave is.

    tools/tables/first_game.py [FOLDER]        FOLDER is content/Config unless given

What it writes is committed and may be edited by hand; running it again overwrites such edits.
"""
import csv
import math
import sys
from dataclasses import dataclass
from pathlib import Path


@dataclass(frozen=True)
class Creature:
    id: int
    figure: str
    health: int
    blow: int
    experience: int
    coin: str  # an amount, a range without its upper end, or nothing
    crowd: float = 0  # how many come at once in the first wave; 0: always alone
    boss: bool = False
    shield: float = 0  # as a share of its health; its template has the same number


CREATURES = {
    "S": Creature(20101, "sigh", 15, 6, 2, "(0,2)", crowd=6),
    "G": Creature(20102, "grin", 8, 5, 2, "(0,2)", crowd=6),
    "H": Creature(20103, "hearsay", 18, 7, 3, "(0,2)", crowd=2.5),
    "Q": Creature(20104, "qualm", 15, 9, 3, "(0,2)", crowd=3.5),
    "R": Creature(20105, "grudge", 50, 14, 7, "1", crowd=2),
    "U": Creature(20201, "undertow", 120, 14, 25, "4", shield=0.5),
    "F": Creature(20202, "old_flame", 160, 12, 25, "4"),
    "L": Creature(20301, "unsent_letter", 380, 12, 70, "15", boss=True),
    "C": Creature(20302, "empty_chair", 540, 14, 90, "20", boss=True),
    "E": Creature(20303, "last_ferry", 1250, 26, 110, "30", boss=True),
    "J": Creature(20401, "stolen_joy", 90, 1, 5, ""),
}


@dataclass(frozen=True)
class Stage:
    room: str
    toughness: float
    waves: tuple  # seconds and who comes, a letter a row; the last wave is the boss's
    tide: dict  # weights of those who come with the tide


STAGES = (
    Stage("saltmarket", 1.0, ((25, "SSGH"), (30, "SHGSHG"), (35, "GHSUGHS"), (60, "SLSGSSHGSG")), {"S": 5, "G": 4}),
    Stage("glass_arcade", 1.6, ((30, "QSHGQSQ"), (35, "HQSFGHQG"), (40, "GQUHGGFQS"), (60, "SCHQSGHQGH")), {"S": 3, "G": 3, "Q": 3}),
    Stage("last_slip", 2.65, ((35, "RSHGQSH"), (40, "RHFGHQS"), (45, "GRUQHFHGQS"), (60, "SERHRGHRQHR")), {"G": 4, "H": 2, "Q": 2, "R": 1}),
)
PLAN = 1001
POOL_FOR_A_FALLEN_BOSS, POOL_FOR_A_STANDING_BOSS = 1401, 1402

# The tutorial. A wave is its seconds and its rows: when, who, how many, and from how near to how far.
TUTORIAL_PLAN, TUTORIAL_DIFFICULTY, TUTORIAL_ROOM = 1000, 0, "back_quay"
POSTCARD = Creature(10004, "postcard", 400, 10, 0, "80", boss=True)
TUTORIAL_CAST = {**{letter: CREATURES[letter] for letter in "SGHJ"}, "P": POSTCARD}
TUTORIAL_HEALTH = {"S": 10, "J": 40}
TUTORIAL_WAVES = (
    (20, ((1, "S", 3, 5, 7), (6, "S", 4, 5, 7), (12, "G", 5, 5, 7))),
    (25, ((0, "S", 5, 5, 7), (6, "G", 6, 5, 7), (12, "H", 2, 5, 7), (16, "S", 6, 5, 7))),
    (45, ((0, "P", 1, 5, 7), (3, "S", 10, 3, 4), (12, "G", 6, 5, 7), (20, "S", 6, 5, 7))),
)
TUTORIAL_NUMBERS = range(1, len(TUTORIAL_WAVES) + 1)

HEALTH_A_WAVE, BLOW_A_WAVE, CROWD_A_WAVE = 0.15, 0.42, 0.22
CROWD_BESIDE_A_BOSS = 0.7
QUIET_SECONDS, SECONDS_A_ROW_BESIDE_A_BOSS = 5, 5.4
NEAREST, FARTHEST, WARNING_SECONDS = 5, 9, 1

# Factors of health and blows. The first difficulty comes last: a creature's last row serves wherever one is missing.
DIFFICULTIES = {3: (1.45, 1.25), 2: (1.25, 1.15), 1: (1.0, 1.0)}

TIDE_STEP_SECONDS, TIDE_HEALTH, TIDE_BLOW = 20, 1.25, 1.75
TIDE_SPEEDS = (1, 1.05, 1.1, 1.15)

LEVELS, FIRST_EXPERIENCE, EXPERIENCE_A_LEVEL = 40, 25, 26
GROWTH = {10001: (3, 2.5, 2.5), 10002: (2.5, 1, 1.5), 10003: (1, 3, 2)}  # strength, agility, intellect

TALENT_LEVELS, FIRST_TALENT_RULE = 3, 6000
TALENT_AMOUNTS = {1: 10, 2: 4, 3: 15, 4: 4, 5: 4, 6: 3, 7: 20, 8: 10, 9: 1}  # what a level gives, as its text says it

# What the average pilot deals each second, wave by wave (scripts/evenings).
DAMAGE_A_SECOND = (15, 23, 29, 43, 82, 87, 100, 129, 274, 247, 326, 298)


def rounded(number):
    """Halves go up, also those that binary fractions leave a hair below."""
    return math.floor(number + 0.5 + 1e-9)


@dataclass(frozen=True)
class Wave:
    number: int  # from 1, through the whole run
    id: int
    stage: Stage
    seconds: int
    creatures: tuple

    @property
    def has_boss(self):
        return any(creature.boss for creature in self.creatures)

    def crowd(self, creature):
        if not creature.crowd:
            return 1
        return rounded(creature.crowd * (1 + CROWD_A_WAVE * (self.number - 1)) * (CROWD_BESIDE_A_BOSS if self.has_boss else 1))

    def moment(self, row):
        gap = SECONDS_A_ROW_BESIDE_A_BOSS if self.has_boss else (self.seconds - QUIET_SECONDS) / len(self.creatures)
        return rounded(row * gap)

    def health(self, creature, difficulty=1):
        return rounded(creature.health * (1 + HEALTH_A_WAVE * (self.number - 1)) * self.stage.toughness * DIFFICULTIES[difficulty][0])

    def blow(self, creature, difficulty):
        return creature.blow * (1 + BLOW_A_WAVE * (self.number - 1)) * DIFFICULTIES[difficulty][1]


def all_waves():
    waves = []
    for stage_number, stage in enumerate(STAGES, 1):
        for place, (seconds, letters) in enumerate(stage.waves, 1):
            waves.append(Wave(len(waves) + 1, stage_number * 100 + place, stage, seconds, tuple(CREATURES[letter] for letter in letters)))
    return waves


WAVES = all_waves()
TABLES = {}


def table(name, columns):
    """Makes a function the source of a table's rows. A column is "name:type", with a star in front if it is part of the key."""
    def keep(rows):
        TABLES[name] = (columns.split(), rows)
        return rows
    return keep


def listed(values):
    return ";".join(str(value) for value in values)


def each_stage(*columns):
    return " ".join(column.format(number) for column in columns for number in range(1, len(STAGES) + 1))


@table("BattlePlan", "*planID:int " + each_stage("waveIDStage{}:int[]", "waveStageToWaveTime{}:int[]", "waveBossRewardID{}:int",
                                                 "waveRewardID{}:int", "waveMapName{}:string[]"))
def plans():
    by_stage = [[wave for wave in WAVES if wave.stage is stage] for stage in STAGES]
    yield (PLAN, *(listed(wave.id for wave in waves) for waves in by_stage), *(listed(wave.seconds for wave in waves) for waves in by_stage),
           *[POOL_FOR_A_FALLEN_BOSS] * len(STAGES), *[POOL_FOR_A_STANDING_BOSS] * len(STAGES), *(stage.room + "_fight" for stage in STAGES))
    yield (TUTORIAL_PLAN, listed(TUTORIAL_NUMBERS), "", "", listed(seconds for seconds, _ in TUTORIAL_WAVES), "", "",
           *[POOL_FOR_A_FALLEN_BOSS] * len(STAGES), *[POOL_FOR_A_STANDING_BOSS] * len(STAGES), TUTORIAL_ROOM, "", "")


@table("BattleWave", "*id:int wave:int time:float prefabPoolName:string num:int minDistance:int maxDistance:int delay:int appearTogether:bool")
def wave_rows():
    for wave in WAVES:
        for row, creature in enumerate(wave.creatures):
            runs_in_packs = creature is CREATURES["G"]
            yield (wave.id * 100 + row + 1, wave.id, wave.moment(row), creature.figure, wave.crowd(creature), NEAREST, FARTHEST,
                   WARNING_SECONDS, int(runs_in_packs))
    for number, (_, rows) in enumerate(TUTORIAL_WAVES, 1):
        for row, (moment, letter, count, nearest, farthest) in enumerate(rows, 1):
            yield number * 100 + row, number, moment, TUTORIAL_CAST[letter].figure, count, nearest, farthest, WARNING_SECONDS, int(letter == "G")


@table("PrefabNameRandomPool", "*id:string *prefabName:string weight:int")
def pools():
    for creature in (*CREATURES.values(), POSTCARD):
        yield creature.figure, creature.figure, 1
    for number, stage in enumerate(STAGES, 1):
        for letter, weight in stage.tide.items():
            yield f"tide{number}", CREATURES[letter].figure, weight


@table("waveToAttribute", "*difficulty:int *wave:int *roleID:int maxHP:float attackValue:float #note:string")
def creature_growth():
    for letter, creature in TUTORIAL_CAST.items():
        for number in TUTORIAL_NUMBERS:
            yield TUTORIAL_DIFFICULTY, number, creature.id, TUTORIAL_HEALTH.get(letter, creature.health), creature.blow, creature.figure
    for difficulty in DIFFICULTIES:
        for creature in CREATURES.values():
            for wave in WAVES:
                yield difficulty, wave.number, creature.id, wave.health(creature, difficulty), wave.blow(creature, difficulty), creature.figure


@table("RewardData", "*id:int *wave:int rewardInfo:string #note:string")
def drops():
    for creature in CREATURES.values():
        coin = f";游戏币#{creature.coin}#1" if creature.coin else ""
        for wave in WAVES:
            yield creature.id, wave.number, f"经验值#{creature.experience}{coin}", creature.figure
    for number in TUTORIAL_NUMBERS:
        yield POSTCARD.id, number, f"游戏币#{POSTCARD.coin}#1", POSTCARD.figure


@table("SurviveTide", "*difficulty:int *tideIndex:int *time:float attackAddRate:float hpAddRate:float speedAddRate:float "
                      "effectAddValue:float enemyPrefabName:string uiStateIndex:int")
def tides():
    for difficulty in (TUTORIAL_DIFFICULTY, *sorted(DIFFICULTIES)):
        for tide in range(1, 2 if difficulty == TUTORIAL_DIFFICULTY else len(STAGES) + 1):
            for step, speed in enumerate(TIDE_SPEEDS):
                blow, health = (TIDE_BLOW, TIDE_HEALTH) if step else (1, 1)
                yield difficulty, tide, step * TIDE_STEP_SECONDS, blow, health, speed, 0, f"tide{tide}", step + 1


@table("LevelUpNeed", "*level:int needExp:float")
def experience():
    for level in range(1, LEVELS + 1):
        yield level, FIRST_EXPERIENCE + EXPERIENCE_A_LEVEL * (level - 1)


@table("LevelGrow", "*ID:int *level:int strengthGrow:float agilityGrow:float intellectGrow:float")
def hero_growth():
    for hero, gains in GROWTH.items():
        for level in range(1, LEVELS + 1):
            yield hero, level, *gains


@table("Affixes", "*id:int name:string describe:string EffectList:int[]")
def talent_affixes():
    for talent, amount in TALENT_AMOUNTS.items():
        for level in range(1, TALENT_LEVELS + 1):
            yield talent * 100 + level, f"60_{talent}", f"61_{talent}:{amount * level}", listed([FIRST_TALENT_RULE + talent] * level)


def write(path, columns, rows):
    names, types = zip(*(column.lstrip("*").split(":") for column in columns))
    with open(path, "w", encoding="utf-8", newline="") as file:
        lines = csv.writer(file, lineterminator="\n")
        lines.writerow(names)
        lines.writerow("#key" if column.startswith("*") else "" for column in columns)
        lines.writerow(["!" + types[0], *types[1:]])
        lines.writerows([f"{round(cell, 2):g}" if isinstance(cell, float) else cell for cell in row] for row in rows)


def print_curve():
    creatures = [sum(wave.crowd(creature) for creature in wave.creatures) for wave in WAVES]
    health = [sum(wave.crowd(creature) * rounded(wave.health(creature) * (1 + creature.shield)) for creature in wave.creatures)
              for wave in WAVES]
    work = [rounded(100 * total / (damage * wave.seconds)) for total, damage, wave in zip(health, DAMAGE_A_SECOND, WAVES)]
    curve = {"wave": [wave.number for wave in WAVES], "creatures": creatures, "their health": health, "damage a second": DAMAGE_A_SECOND,
             "work, %": work}
    for title, values in curve.items():
        print(f"{title:<16}" + "".join(f"{value:>6}" for value in values))


if __name__ == "__main__":
    folder = Path(sys.argv[1]) if len(sys.argv) > 1 else Path(__file__).resolve().parents[2] / "content" / "Config"
    for table_name, (table_columns, table_rows) in TABLES.items():
        write(folder / f"{table_name}.csv", table_columns, table_rows())
    print_curve()
