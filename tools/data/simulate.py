#!/usr/bin/env python3
"""Plays a simplified tamer through the campaign, with the data that the game itself will read.

  python3 tools/data/simulate.py [days] [seed]

Prints the minute or day at which bosses fall, with power and money. Change a table in content/data, build the content
(./play does), run this again and compare. All of it is an estimate: battles without movement or statuses, one fixed
party, no purchases, no trait matches. tests/game/pacing plays the real game.
"""
import json, math, os, random, sys

FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../build/content/data")


def read(name):
    path = os.path.join(FOLDER, name + ".json")
    if not os.path.exists(path):
        sys.exit(f"{os.path.normpath(path)} is not there: build the content first, for instance with ./play")
    with open(path, encoding="utf-8") as file:
        return json.load(file)


def by(key, rows):
    return {row[key]: row for row in rows}


DATA = read("default")
GROWTH = read("StatsMultiplierDictionary")["statsMultiplierData"]
ECONOMY = DATA["EconomyRepository"]
SPECIES = by("Id", DATA["CharacterRepository"]["CharacterInformationList"])
SKILLS = by("Id", DATA["CharacterSkills"]["SkillInformationList"])
ENEMIES = by("id", DATA["EnemyRepository"]["EnemyList"])
AREAS = DATA["AreaRepository"]["AreaList"]
LEVELS = [level for area in AREAS for level in area["levels"]]
DIFFICULTIES = DATA["DifficultyRepository"]["DifficultyList"]
RELICS = {(row["Effect"], row["rank"]): row["mainStats"] for row in DATA["CharacterItemRepository"]["CharacterItemBalanceList"]}
GIFTS = {tuple(f["UnlockAreaIndex"].values()): (f["Reward"]["RewardId"], f["Reward"]["RewardAmount"])
         for f in DATA["FeatureUnlockRepository"]["FeatureUnlockInformationList"]}
TREATS = {row["Consumable"]: row["XpGain"] for row in ECONOMY["ConsumableCosts"]}
RARITIES = ["Common", "Uncommon", "Rare", "Epic", "Legendary"]


# ---------------------------------------------------------------- what the data say
# stage = 7 * area + level, 0 to 83; difficulty 0 to 3; ranks and levels from 0

def growth(rank, level):
    """Factor on attack, defense and health."""
    row, a = GROWTH[rank], level + 1
    return row["coefC"] + (a / row["coefA"]) ** 2 + a / row["coefB"]


def max_level(rank):
    return len(ECONOMY["XpCurvesByRank"][rank]["XPRequiredToLevelUpByLevel"])


def xp_to_leave(rank, level):
    return ECONOMY["XpCurvesByRank"][rank]["XPRequiredToLevelUpByLevel"][level]


def pack(stage):
    """The enemies of the first wave."""
    return [part["enemyAreaData"]["critterId"] for part in LEVELS[stage]["waves"][0]["EnemyCountDatas"]
            for _ in range(part["enemyCount"])]


def boss(stage):
    return LEVELS[stage]["bossWave"]["EnemyCountDatas"][0]["enemyAreaData"]["critterId"]


def enemy_level(stage, difficulty=0):
    level = LEVELS[stage]["waves"][0]["EnemyCountDatas"][0]["enemyAreaData"]["level"]
    return level + DIFFICULTIES[difficulty]["EnemyBonusLevel"]


def waves_needed(stage):
    return math.ceil(100 / LEVELS[stage]["waves"][0]["progressAdded"])


def wave_xp(stage, difficulty):
    return LEVELS[stage]["waves"][0]["xpEarned"] * DIFFICULTIES[difficulty]["XpMultiplier"]


def wave_coins(stage, difficulty):
    return LEVELS[stage]["waves"][0]["coinsEarned"] * DIFFICULTIES[difficulty]["CoinsMultiplier"]


# ---------------------------------------------------------------- battle estimate

def power(fighters):
    return sum(f.attack * 2 + f.most / 10 for f in fighters)


class Fighter:
    def __init__(self, row, keys, factor, skills, rank=0, front=0):
        hp, attack, defense, speed, crit, crit_damage = (row[k] for k in keys)
        self.health = self.most = hp * 15 * factor
        self.attack, self.defense, self.front = attack * factor, defense * factor, front
        self.crit = 1 + crit * crit_damage / 10000
        pace = (1 - min(math.exp((speed - 100) / -50), 2)) * 0.5
        self.skills = []  # [percent of attack, cooldown, target, time left]
        for s in skills:
            wait = max(1, s["CooldownPerRank"][rank] * (1 - pace))
            self.skills.append([s["BaseValuePerRank"][rank] * s["ExecutionCount"], wait, s["Target"], wait])


def enemy(enemy_id, level):
    row = ENEMIES[enemy_id]
    known = [row["autoAttack"]] + [row["skill01"]] * (level >= 9) + [row["skill02"]] * (level >= 29)
    return Fighter(row, "hp attack defense speed critChance critDamage".split(), growth(0, level), [SKILLS[s] for s in known])


def kept(defense):
    return 1 - 0.85 * (1 - math.exp(-max(0, defense) / 1500))


def fight(party, foes, step=0.25, limit=120):
    """Everyone uses every ready skill on the front fighter. Answers (won, seconds)."""
    party.sort(key=lambda f: f.front)
    time = 0
    while time < limit:
        time += step
        rage = max(0, (time - ECONOMY["EnrageStartDuration"]) // ECONOMY["EnrageSecondsToGainStack"] + 1)
        for side, others, angry in ((party, foes, 0), (foes, party, rage)):
            for f in side:
                if f.health <= 0:
                    continue
                for skill in f.skills:
                    skill[3] -= step * (1 + ECONOMY["EnrageCooldownReductionPerStack"] * angry)
                    if skill[3] > 0:
                        continue
                    skill[3] = skill[1]
                    amount = f.attack * skill[0] / 100 * f.crit * (1 + ECONOMY["EnrageDamagePerStack"] * angry)
                    if skill[2] in ("AllAllies", "LowestHealthAlly", "Self"):
                        friends = [o for o in side if o.health > 0]
                        if skill[2] != "AllAllies":
                            friends = [min(friends, key=lambda o: o.health / o.most)]
                        for o in friends:
                            o.health = min(o.most, o.health + amount)
                        continue
                    alive = [o for o in others if o.health > 0]
                    count = {"AllEnemies": 5, "ThreeRandomEnemies": 3, "TwoRandomEnemies": 2}.get(skill[2], 1)
                    for o in alive[:count]:
                        o.health -= amount * kept(o.defense)
        if not any(f.health > 0 for f in party):
            return False, time
        if not any(f.health > 0 for f in foes):
            return True, time
    return False, time


# ---------------------------------------------------------------- the player

PARTY = ["chicken", "rat", "chicken_rat", "polarbear", "fox"]  # one critter per place
TRIES = [1] * 4 + [1 / 0.75] * 4 + [2] * 4 + [4] * 3          # upgrade attempts per relic level
SCRIPTED = {1: 0, 3: 0, 5: 0, 7: 1, 10: 2}                     # stage: rank of the scripted capture
RELIC_RANK = [(0, 10), (0, 24), (0, 56), (1, 21), (2, 21), (3, 21)]  # difficulty and stage of rank 0 to 5
EGGS_PER_SKILL_RANK = 110                                      # their twins raise all skills of the party by one
PASSIVES_PER_SKILL_RANK = 0.18                                 # with sets and statuses, as a share of all stats
KEY_WAVES = 20                                                 # what a key pays


class Member:
    def __init__(self, species, rank):
        self.species = species
        self.become(rank)

    def become(self, rank):
        self.rank, self.level, self.xp = rank, 0, 0.0


class Player:
    def __init__(self, seed):
        self.random, self.party, self.places = random.Random(seed), [Member(PARTY[0], 1)], 3
        self.spare, self.badges = [0] * 6, [0] * 6          # bench critters and rank badges by rank
        self.coins, self.gems = ECONOMY["StartingCoins"], ECONOMY["StartingGems"]
        self.charms, self.treats = ECONOMY["StartingTamingCharms"] + 10, 0.0  # free bells; treats in experience
        self.relic, self.relic_level, self.caught, self.bred = -1, 0, 0, 0
        self.difficulty, self.stage, self.day, self.minute = 0, 0, 1, 0.0
        self.earned, self.spent, self.firsts, self.mothers = 0.0, {}, {}, 3

    def when(self):
        return f"{self.minute:.0f} min" if self.day == 1 else f"day {self.day}"

    def first(self, what):
        new = what not in self.firsts
        self.firsts.setdefault(what, self.when())
        return new

    def pay(self, coins, what):
        self.coins -= coins
        self.spent[what] = self.spent.get(what, 0) + coins

    def earn_coins(self, amount):
        self.coins += amount
        self.earned += amount

    def earn_xp(self, amount):
        for m in self.party:
            m.xp += amount / len(self.party)
            while m.level < max_level(m.rank) and m.xp >= xp_to_leave(m.rank, m.level):
                m.xp -= xp_to_leave(m.rank, m.level)
                m.level += 1
            m.xp *= m.level < max_level(m.rank)

    def relic_factor(self, rank):
        """Six relics: a flat and a percent main effect for each stat, small effects, a set bonus."""
        if self.relic < 0:
            return 1.0
        flat, percent = (RELICS[e, self.relic][self.relic_level] for e in ("FlatAttack", "AttackPercentage"))
        flat /= 70 * growth(rank, max_level(rank) // 2)
        return 1 + flat + 1.6 * percent / 100 + 0.02 * (self.relic + 1)

    def fighters(self):
        team, skill_rank = [], min(4, self.bred // EGGS_PER_SKILL_RANK)
        passives = 1 + PASSIVES_PER_SKILL_RANK * min(4, self.bred / EGGS_PER_SKILL_RANK)
        for m in self.party:
            row = SPECIES[m.species]
            opened = 99 if m.rank > 1 else m.level + 10 * m.rank            # skill slots open at 8 and 18
            picks = [row[pool + "SkillPool"][0] for pool in ("Base", "Second", "Third")]
            if row["Role"] == "Support":
                picks[1:] = "warming_heat", "healing_brew"
            skills = [SKILLS[s] for s in picks[:1 + (opened >= 8) + (opened >= 18)]]
            team.append(Fighter(row, "Hp Attack Defense Speed CriticalChance CriticalDamage".split(),
                                growth(m.rank, m.level) * self.relic_factor(m.rank) * passives, skills,
                                skill_rank, {"Tank": 0, "Fighter": 1}.get(row["Role"], 2)))
        return team

    def offer(self, rank, count):
        """Gives offerings of a rank: badges, bench critters, or critters evolved for it."""
        for kind in range(rank, 6):
            used = min(count, self.badges[kind])
            self.badges[kind], count = self.badges[kind] - used, count - used
        used = min(count, self.spare[rank])
        self.spare[rank], count = self.spare[rank] - used, count - used
        if count == 0 or rank == 0:
            return count == 0
        cost = count * ECONOMY["CritterRankUpCostByRank"][rank - 1]
        training = count * sum(xp_to_leave(rank - 1, l) for l in range(max_level(rank - 1)))
        if self.coins < cost or self.treats < training or not self.offer(rank - 1, count * (rank + 1)):
            return False
        self.treats -= training
        self.pay(cost, "evolving")
        return True

    def spend(self):
        while self.mothers and self.coins > 2 * ECONOMY["BreedCost"] and "egg" in self.firsts:
            self.mothers -= 1                                                # each rests four hours
            self.pay(ECONOMY["BreedCost"], "eggs")
            self.bred, self.gems = self.bred + 1, self.gems + 0.4            # new kinds pay a gem
            best = min(5, 3 + self.stage // 28 + self.difficulty)            # rarities within reach
            odds = ECONOMY["GachaWeightsPerRarity"][1:best + 1]
            self.spare[self.random.choices(range(best), odds)[0]] += 1
        price = ECONOMY["PartySlotCost1" if self.places == 3 else "PartySlotCost2"]
        if self.places < 5 and self.gems >= price:
            self.gems, self.places = self.gems - price, self.places + 1
            self.first(f"place {self.places}")
        while len(self.party) < self.places and any(self.spare):
            best = max(r for r in range(6) if self.spare[r])
            self.spare[best] -= 1
            self.party.append(Member(PARTY[len(self.party)], best))
        for m in sorted(self.party, key=lambda m: m.rank):
            best = max((r for r in range(6) if self.spare[r]), default=-1)
            if best > m.rank:                                                # change for a better one
                self.spare[best], self.spare[m.rank] = self.spare[best] - 1, self.spare[m.rank] + 1
                m.become(best)
            price = ECONOMY["CritterRankUpCostByRank"][min(m.rank, 4)]
            if m.rank < 5 and m.level == max_level(m.rank) and self.coins >= price:
                before = self.spare[:], self.badges[:], self.treats, self.coins, dict(self.spent)
                self.pay(price, "evolving")
                if self.offer(m.rank, m.rank + 1):
                    m.become(m.rank + 1)
                else:
                    self.spare, self.badges, self.treats, self.coins, self.spent = before
            self.first(f"rank {m.rank}")
        relic = sum((self.difficulty, self.stage) >= since for since in RELIC_RANK) - 1
        if relic > self.relic:                                               # new relics start lower
            self.relic, self.relic_level = relic, max(0, self.relic_level - 6)
        saving = 0.6 * ECONOMY["CritterRankUpCostByRank"][min(4, min(m.rank for m in self.party))]
        while 0 <= self.relic and self.relic_level < 15:
            price = TRIES[self.relic_level] * ECONOMY["ItemUpgradeValueByRank"][self.relic] * 6 * len(self.party)
            if self.coins - saving < price:
                break
            self.pay(price, "relics")
            self.relic_level += 1
        room = ECONOMY["InitialRosterSlots"] + 10 * min(20, self.day // 4) - len(self.party)
        while sum(self.spare) > room:                                        # feed the smallest
            least = min(r for r in range(6) if self.spare[r])
            self.spare[least] -= 1
            self.treats += xp_to_leave(least, 0)

    def visit(self):
        """What waits after four hours away: rewards, keys, charms, quests, eggs."""
        coins, xp = wave_coins(self.stage, self.difficulty), wave_xp(self.stage, self.difficulty)
        area, rules = AREAS[self.stage // 7], DIFFICULTIES[self.difficulty]
        keys = 3 * KEY_WAVES * ((self.difficulty, self.stage) >= (0, 9))
        self.earn_coins(4 * area["coinsAfkMode"] * rules["CoinsMultiplier"] + coins * keys)
        self.earn_xp(4 * area["xpAfkMode"] * rules["XpMultiplier"])
        self.treats += xp * keys
        self.charms, self.gems = max(self.charms, 10), self.gems + 6
        self.badges[2] += self.random.random() < 1 / 3                       # once a day all quests are done
        self.mothers = 3
        self.spend()

    def play_stage(self):
        """Fills the stage bar once and tries the boss. Answers the boss fight's seconds, or None."""
        s, d = self.stage, self.difficulty
        speed, level = 1 if (d, s) < (0, 6) else 2, enemy_level(s, d)
        won, seconds = fight(self.fighters(), [enemy(e, level) for e in pack(s)])
        count, back, seconds = (waves_needed(s), 0, seconds) if won else (20, 4, 6)   # lost: farm
        self.minute += count * (3.3 + seconds) / speed / 60
        self.earn_coins(count * wave_coins(max(0, s - back), d))
        self.earn_xp(count * wave_xp(max(0, s - back), d))
        for _ in range(count // 5 + (self.random.random() < count % 5 / 5)):
            if self.charms >= 1 and (d, s) > (0, 7) and self.random.random() < 0.73:
                wild = AREAS[s // 7]["captureCritterPercentages"]
                who = self.random.choices(wild, [critter["encounterRate"] for critter in wild])[0]["critterId"]
                self.spare[RARITIES.index(SPECIES[who]["Rarity"])] += 1
                self.charms, self.caught = self.charms - 1, self.caught + 1
                self.gems, self.minute = self.gems + 0.15, self.minute + 0.25
        if d == 0 and s in SCRIPTED and self.first(f"friend {s // 7 + 1}-{s % 7 + 1}"):
            self.spare[SCRIPTED[s]] += 1
            self.minute += 1
        self.spend()
        if won and (d, s) == (0, 3) and self.first("egg"):                   # the boss nobody beats
            self.spare[2] += 1
            self.minute += 2
            won = False
        if not won:
            return self.spend()
        won, seconds = fight(self.fighters(), [enemy(boss(s), level + 1)])
        self.minute += (seconds + 8) / speed / 60 + 0.5 * (not won)
        if not won:
            return None
        self.earn_coins(ECONOMY["CoinsPerBoss"][84 * d + s]["Coins"])
        self.earn_xp(LEVELS[s]["bossWave"]["xpEarned"] * DIFFICULTIES[d]["XpMultiplier"])
        for reward in LEVELS[s].get(f"Difficulty{d}Rewards", {"Rewards": []})["Rewards"]:
            item = reward.get("ItemType", "")
            if item.startswith("Xp"):
                self.treats += reward["Amount"] * TREATS[item]
            elif item.startswith("Rank"):
                self.badges[int(item[-1]) - 1] += reward["Amount"]
        self.stage += 1
        gift, amount = GIFTS.get((d, self.stage // 7, self.stage % 7), ("", 0))
        self.gems += 1 + amount * (gift == "HardCurrency")
        self.charms += amount * (gift == "TamingCharm") + (self.charms < 10) / 12   # a free one every 24 min
        return seconds


def main(days=400, seed=6):
    p = Player(seed)
    print("stage      when enemy  boss    power   needs  party as rank.level          "
          "earned     coins relic  caught bred")
    for p.day in range(1, days + 1):
        for part, minutes in enumerate((60, 15, 15) if p.day == 1 else (15, 15, 15)):
            if p.day > 1 or part:
                p.visit()
            end = p.minute + minutes
            while p.minute < end:
                d, s = p.difficulty, p.stage
                seconds = p.play_stage()
                if seconds and (s % 7 == 6 or (d, s) < (0, 7)):
                    needs = power([enemy(boss(s), enemy_level(s, d) + 1)])
                    team = " ".join(f"{m.rank}.{m.level + 1:02}" for m in p.party)
                    stage = f"{d + 1}-{s // 7 + 1}-{s % 7 + 1}"
                    print(f"{stage:<8}{p.when():>7}  L{enemy_level(s, d):<4}{seconds:3.0f} s"
                          f"{power(p.fighters()):9.0f}{needs:8.0f}  {team:<28}{p.earned:9.0f}{p.coins:10.0f}"
                          f"  {p.relic}+{p.relic_level:<4}{p.caught:5}{p.bred:5}")
                p.difficulty, p.stage = divmod(84 * p.difficulty + p.stage, 84)
                if p.difficulty == 4:
                    print("first:", ", ".join(f"{k} {v}" for k, v in p.firsts.items()))
                    return print("coins spent:", ", ".join(f"{k} {v:.0f}" for k, v in p.spent.items()))


if __name__ == "__main__":
    main(*[int(x) for x in sys.argv[1:]])
