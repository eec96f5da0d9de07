"""Checks the world: python3 check.py PATH/OF/catalogue

Every record has only fields that the protocol knows, of the right types, and every id it names exists.
A record may leave fields out; they come from its row (README.md)."""
import glob, json, os, re, subprocess, sys

HERE = os.path.dirname(os.path.abspath(__file__))
WORLD = {os.path.basename(f)[:-5]: json.load(open(f, encoding='utf-8')) for f in sorted(glob.glob(HERE + '/*.json'))}
RECORDS = {}
for r in map(json.loads, subprocess.check_output([sys.argv[1], 'records']).splitlines()):
    RECORDS.setdefault(r['name'], []).append(r)

# the record that the rows of a list are, where no "@record" says it
ROWS = {
    'heroes': 'PetDto', 'skills': 'SkillDto', 'bonds': 'StaticYoke', 'monsters': 'BattleMemberUnitDto', 'levels': 'StaticPlayerGrade',
    'vip': 'StaticVip', 'roles': 'StaticPlayerRole', 'constants': 'ZizodConfigDto', 'items.items': 'ZizodItemDto', 'items.runes': 'RuneDto',
    'stages.areas': 'AreaDto', 'stages.main': 'InstanceDto', 'stages.elite': 'BossInstanceNodeDto', 'stages.equip': 'InstanceDto',
    'stages.equipCounts': 'EquipInstanceDto', 'stages.chests': 'AreaStarBoxListDto', 'stages.treasures': 'TreasureStoreDto',
    'stages.conditions': 'StaticConditionDesc', 'growth.quality': 'PetQualityDto', 'growth.close': 'CloseDto', 'growth.fateWeapon': 'FateWeaponDto',
    'growth.fateWeaponFoster': 'StaticFateWeaponFoster', 'growth.equips': 'EquipDto', 'growth.equipRules.stars': 'EquipDto',
    'growth.godSoul': 'GodSoulInfoDto',
    'lineups.recommendHero': 'StaticRecommendHero', 'lineups.recommendLineup': 'StaticRecommendLineup', 'lineups.contestPets': 'PetDto',
}
for account in ('newplayer', 'veteran'):
    ROWS |= {account + '.player': 'ZizodPlayerDto', account + '.pets': 'PetDto', account + '.teams': 'PetTeamDto', account + '.soul': 'GodSoulInfoDto'}

wrong = []
def bad(where, what): wrong.append(f'{where}: {what}')

# ---- what there is
def ids(rows, key='id'): return {r[key]: r for r in rows}
ITEM, GEAR, HERO = ids(WORLD['items']['items']), ids(WORLD['items']['runes']), ids(WORLD['heroes'], 'staticId')
SKILL, BOND, MONSTER, ROLE = (ids(WORLD[f]) for f in ('skills', 'bonds', 'monsters', 'roles'))
STAGE = [ids(WORLD['stages'][m]) for m in ('main', 'elite', 'equip')]
CONDITION = ids(WORLD['stages']['conditions'])
ART = {}
for name, file in WORLD.items():
    if name.split('-')[0] == 'art':
        for section, pictures in file.items(): ART.setdefault(section, {}).update(pictures)
ICON = {**ART['icon'], **ART['skill']}

def item(id, where): id in ITEM or bad(where, f'no item {id}')
def stage(id, where): any(id in m for m in STAGE) or bad(where, f'no stage {id}')
def heroes(text, where):
    for id in re.split('[:,]', text) if text else []: int(id) in HERO or bad(where, f'no hero {id}')
def cost(text, where):
    """kind:item:count, joined by commas"""
    for entry in text.split(',') if text else []:
        if re.fullmatch(r'\d+:\d+:\d+', entry): item(int(entry.split(':')[1]), where)
        else: bad(where, f'no cost: {text}')
# the level from which a place can be used, where it asks for one. Stages don't
OPENS = {4: 'LV_LIMIT_7', 5: 'LV_LIMIT_7', 6: 'LV_LIMIT_7', 8: 'LV_LIMIT_6', 9: 'LV_LIMIT_12', 10: 'EXPEDITION_OPEN_LEVEL_LIMIT', 11: 'LV_LIMIT_6',
         13: 'LV_LIMIT_14', 14: 'LV_LIMIT_9', 16: 'LV_LIMIT_3', 24: 'EXPEDITION_OPEN_LEVEL_LIMIT', 25: 'LV_LIMIT_6', 26: 'LV_LIMIT_15',
         28: 'LV_LIMIT_12', 32: 'LV_LIMIT_15', 33: 'LV_LIMIT_11'}
OPENS = {kind: WORLD['constants'][gate] for kind, gate in OPENS.items()}
ACTIVITY_OPENS = {str(a['id']): a['openGrade'] for a in WORLD['instances']['/party/partyInstance']}
def way(text, where):
    """level|kind:parameter, joined by commas"""
    for entry in text.split(',') if text else []:
        m = re.fullmatch(r'(\d+)\|(\d+):(-?\d*)', entry)
        if not m or int(m[2]) in (3, 7) or int(m[2]) > 33: bad(where, f'no way: {text}')
        elif int(m[2]) < 3 and int(m[3]) and int(m[3]) not in STAGE[int(m[2])]: bad(where, f'no stage {m[3]} in map {m[2]}')
        elif int(m[1]) > OPENS.get(int(m[2]), ACTIVITY_OPENS.get(m[3], 1)): bad(where, f'is open before level {m[1]}: {text}')
def conditions(text, where):
    for entry in text.split(';'): int(entry.split(',')[0]) in CONDITION or bad(where, f'no condition {entry}')
def picture(*sections):
    def look(number, where):
        if number and not any(str(number) in ART[s] for s in sections): bad(where, f'no picture {number}')
    return look
def among(rows, what): return lambda id, where: id in rows or bad(where, f'no {what} {id}')

# what a field names, by record
item_picture, hero_picture, figure = picture('icon', 'skill', 'heroicon'), picture('heroicon'), picture('figure')
NAMES = {
    'ZizodPackItemDto': {'staticId': item}, 'PackRuneDto': {'staticId': among(GEAR, 'gear')}, 'PackRoleDto': {'staticId': among(ROLE, 'look')},
    'PetDto': {'staticId': among(HERO, 'hero'), 'icon': hero_picture, 'spine': figure, 'bornDesc': way},
    'PetSkillDto': {'composeSkillPetIds': heroes}, 'SkillDto': {'id': among(SKILL, 'skill'), 'icon': item_picture},
    'BattleMemberUnitDto': {'id': among({**MONSTER, **HERO}, 'monster'), 'icon': hero_picture, 'spine': figure},
    'StaticYoke': {'heroIds': heroes}, 'StaticRecommendHero': {'heroId': heroes}, 'StaticRecommendLineup': {'heroId': heroes},
    'ZizodItemDto': {'comeFrom': way, 'icon': item_picture}, 'RuneDto': {'bornDesc': way, 'icon': item_picture}, 'EquipDto': {'icon': item_picture},
    'StaticPlayerRole': {'icon': picture('head'), 'spine': figure, 'buyPrice': cost}, 'BattleMemberDto': {'icon': picture('head'), 'spine': figure},
    'InstanceDto': {'twoStar': conditions, 'threeStar': conditions, 'spine': figure}, 'TreasureStoreDto': {'price': cost, 'discount': cost, 'instanceId': stage},
    'PartyInstanceDto': {'icon': figure}, 'SociatyBossDto': {'spine': figure}, 'HaveTeamDto': {'spine': figure}, 'ZizodQuestRewardDto': {'icon': item_picture},
    'StaticFateWeaponFoster': {'fosterPay': cost}, 'FateWeaponDto': {'stuff': cost}, 'PartyDto': {'redirect': way}, 'ExperienceDto': {'icon': item_picture},
    'ZizodConfigDto': {**{k: cost for k in WORLD['constants'] if k.endswith('_ITEM') and 'ALL' not in k or k.startswith('ITEM_BUY')},
                       **{k: stage for k in ('BATTLE_AI_INSTANCE_ID', 'ACTIVE_SKILL_INSTANCE_ID', 'BATTLE_CANCEL_ID')},
                       'PET_STAR_ALL_POWERFUL_ITEM': item, 'FATE_WEAPON_PAY_ITEM_ID': item, 'NEWBIE_OPTION': among(HERO, 'hero')},
}

# ---- fields and types
def bases(name):
    while name in RECORDS:
        yield name
        name = RECORDS[name][0]['base']
def fields(name, keys):
    """a name may stand for two records: the one that fits better"""
    own = max((dict(r['fields']) for r in RECORDS[name]), key=lambda f: len(f.keys() & keys))
    return {**{k: t for b in list(bases(name))[1:] for k, t in RECORDS[b][0]['fields']}, **own}
def value(v, type, where):
    if type == 'int': isinstance(v, int) and not isinstance(v, bool) and abs(v) < 2**31 or bad(where, f'no int: {v!r}')
    elif type == 'bool': isinstance(v, bool) or bad(where, f'no bool: {v!r}')
    elif type == 'string': isinstance(v, str) or bad(where, f'no text: {v!r}')
    elif type.startswith('list'):
        if not isinstance(v, list): return bad(where, f'no list: {v!r}')
        for n, x in enumerate(v): value(x, type[8:] or 'object', f'{where}[{n}]')
    elif type.startswith('map'):
        for k, x in v.items(): value(x, type.split(' to ')[1], f'{where}.{k}')
    elif isinstance(v, dict): record(v, None if type == 'object' else type, where)
    elif v is not None and type != 'object': bad(where, f'no {type}: {v!r}')
def record(v, type, where):
    name = v.get('@record', type)
    if name not in RECORDS or name == 'PackUnitDto': return bad(where, f'which record? {name}')
    if type and type not in bases(name): bad(where, f'{name} is no {type}')
    known = fields(name, v.keys())
    for k, x in v.items():
        if k == '@record': continue
        if k not in known: bad(where, f'{name} has no {k}'); continue
        value(x, known[k], f'{where}.{k}')
        for b in bases(name):
            if x is not None and k in NAMES.get(b, {}): NAMES[b][k](x, f'{where}.{k}')
def walk(v, where):
    """what is no record itself may hold records"""
    type = ROWS.get(where)
    if isinstance(v, list):
        for n, x in enumerate(v):
            if isinstance(x, dict) and (type or '@record' in x): record(x, type, f'{where}[{n}]')
            else: walk(x, f'{where}[{n}]')
    elif isinstance(v, dict) and (type or '@record' in v): record(v, type, where)
    elif isinstance(v, dict):
        for k, x in v.items(): walk(x, f'{where}.{k}')
for name, file in WORLD.items(): walk(file, name)

# ---- what hangs together
for id, h in HERO.items():
    me = h['name']
    for k in ('attack', 'hp', 'armor', 'backHp'):
        if h[k] != h['base' + k[0].upper() + k[1:]] + h['star'][k]: bad(me, f'{k} is not base and stars')
    for b in h['yokes']:
        if b not in BOND or str(id) not in BOND[b]['heroIds'].split(':'): bad(me, f'is not in bond {b}')
    for f in h['closeItems']:
        if not ITEM[f['staticId']]['closeExpValue']: bad(me, f'food {f} feeds nobody')
    if ITEM[h['scrapUse'][0]['staticId']]['sundry'] != f'1:{id}': bad(me, 'fragments of another hero')
    for s in h['skills']:
        if s['composeSkillName'] and s['composeSkillName'] not in {x['name'] for x in SKILL.values()}: bad(me, f'no skill {s["composeSkillName"]}')
for b in BOND.values():
    for id in b['heroIds'].split(':'): b['id'] in HERO[int(id)]['yokes'] or bad(b['name'], f'hero {id} does not know it')
for m in STAGE:
    for s in m.values():
        for id in s['preInstanceId'].split(',') if s['preInstanceId'] else []: stage(int(id), s['name'])
        if not s['battles'] or not all(b['pets'] for b in s['battles']): bad(s['name'], 'nobody to fight')
        drops = {u['staticId'] for u in s['rewardItems']}
        if len(drops) < len(s['rewardItems']): bad(s['name'], 'drops something twice')
        for x in [*ITEM.values(), *GEAR.values()]:
            if re.search(rf'\|[012]:{s["id"]}\b', x.get('comeFrom', '') + x.get('bornDesc', '')) and x['id'] not in drops: bad(s['name'], f'should drop {x["name"]}')
for id in (9001, 9002, 9003, 10030, 10040, 10050, 11020, 11040, 11070, 12020, 13140): id in STAGE[0] or bad('stages', f'{id} is missing')
for account in ('newplayer', 'veteran'):
    a = WORLD[account]; own = {p['uniqueId'] for p in a['pets']}
    for t in a['teams']:
        for p in t['teamMemberDtos']: p is None or p['uniqueId'] in own or bad(account, f'team {t["teamIndex"]}: {p}')
for id in a.get('stages', {}): stage(int(id), 'veteran')

# ---- an invitation leads to the team that it names, and comes from one of its members
ROOM = {r['roomId']: r for r in WORLD['instances']['/teambattle/joinTeamRoom'].values()}
for line in WORLD['chat']['/player/getChatCache'] + WORLD['chat']['world']:
    room = ROOM.get(json.loads(line['message'])['data'].get('roomId'))
    if not room: continue
    if room['name'] not in line['message']: bad('chat', f'{line["sayerName"]} names another monster than {room["name"]}')
    if line['sayerId'] not in [m['member']['id'] for m in room['members'] if m]: bad('chat', f'{line["sayerName"]} is not in his team')

# ---- whoever an item names as its source has it
def units(v):
    if isinstance(v, dict) and 'staticId' in v: yield v['staticId']
    for x in v.values() if isinstance(v, dict) else v if isinstance(v, list) else []: yield from units(x)
pools = WORLD['draws']['/store/storePetDto']
HAS = {kind: set(units(WORLD['shops']['shelves'][store])) for kind, store in {11: '0', 10: '1', 8: '2', 9: '3', 26: '4', 25: '5'}.items()}
HAS |= {kind: set(units(pools[pool])) for kind, pool in {4: 'low', 5: 'high', 6: 'party'}.items()}
DAY = {d['day']: set(units(d)) for d in WORLD['signin']['/login/logonRewardDtos']['rewards']}
ACTIVITY = {p['id']: set(units(p)) for p in WORLD['instances']['/party/partyInstance']}
for x in [*ITEM.values(), *GEAR.values()]:
    for kind, of in re.findall(r'\|(\d+):(-?\d+)', x.get('comeFrom', '') + x.get('bornDesc', '')):
        has = ACTIVITY.get(int(of), set()) if int(kind) in (17, 18, 19, 20, 29) else DAY[int(of)] if kind == '12' else HAS.get(int(kind))
        if has is not None and x['id'] not in has and x['id'] - 20000 not in has: bad(x['name'], f'source {kind}:{of} has none')

# ---- pictures: a number in one atlas only, heroes with five digits, no two things alike
for n in ART['heroicon'].keys() & ICON.keys(): bad('art', f'{n} is a hero and an item')
for n in ART['heroicon']: len(n) == 5 or n == '0' or bad('art', f'hero picture {n} has not five digits')
for section in ('heroicon', 'icon', 'skill', 'head'):
    seen = {}
    for n, p in ART[section].items():
        if p in seen: bad('art', f'{section} {seen[p]} and {n} look alike')
        seen[p] = n

print('\n'.join(wrong[:100]))
print(f'{len(WORLD)} files, {len(HERO)} heroes, {len(SKILL)} skills, {len(ITEM)} items, {len(GEAR)} pieces of gear, {sum(map(len, STAGE))} stages: {len(wrong) or "nothing"} wrong')
sys.exit(bool(wrong))
