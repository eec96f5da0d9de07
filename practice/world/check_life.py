"""Checks the life around the core: python3 check_life.py PATH/OF/catalogue

Fields, types and ids are check.py's; here is what hangs together: requests and their replies, people, names, texts that the client takes apart."""
import json, os, re, subprocess, sys

HERE = os.path.dirname(os.path.abspath(__file__))
def load(path): return json.load(open(path, encoding='utf-8'))
def world(name): return load(f'{HERE}/{name}.json')
def catalogue(what): return map(json.loads, subprocess.check_output([sys.argv[1], what]).splitlines())
REQUESTS = {r['path']: r for r in catalogue('requests')}
FILES = 'shops draws quests achievements signin activities mails notices people guilds chat arenas instances help tutorial'.split()
LIFE = {f: world(f) for f in FILES}
SHOPS, DRAWS, QUESTS, ACHIEVEMENTS, SIGNIN, ACTIVITIES, MAILS, NOTICES, PEOPLE, GUILDS, CHAT, ARENAS, INSTANCES, HELP, TUTORIAL = LIFE.values()

wrong = []
def check(right, *what): right or wrong.append(' '.join(map(str, what)))

# ---- every request exists; the gateway's tests see to the class of its reply
for file, data in LIFE.items():
    for path, reply in data.items():
        if path[0] != '/': continue
        q = REQUESTS.get(path)
        if not q: wrong.append(f'{file}: no request {path}'); continue
        keyed = isinstance(reply, dict) and '@record' not in reply
        check(not keyed or q['params'], path, 'takes nothing to choose by')

# ---- rewards are never empty, nothing is given noughtfold
def walk(v, where):
    if isinstance(v, dict):
        for k, x in v.items():
            if k in ('reward', 'rewards', 'presents', 'addPackUnit') and isinstance(x, list): check(x or v.get('logic') in (10, 100), where, k, 'is empty')
            if k == 'count' and 'staticId' in v: check(x > 0, where, 'gives nothing')
            walk(x, f'{where}.{k}')
    elif isinstance(v, list):
        for n, x in enumerate(v): walk(x, f'{where}[{n}]')
for file, data in LIFE.items(): walk(data, file)

# ---- people: everybody that is named is one of them
HERO = {h['staticId']: h for h in world('heroes')}
WHO = {p['id']: p for p in PEOPLE['players']}
GUILD = {g['id']: g for g in GUILDS['/sociaty/sociatyList']}
FORBIDDEN = open(HERE + '/reg_keywords.txt', encoding='utf-8', newline='').read().split('\r\n')
check(all(FORBIDDEN), 'forbidden words: an empty line forbids every name')
rows = [r.split(',') for r in open(HERE + '/names.csv', encoding='utf-8', newline='').read().split('\r\n')[1:] if r]
check(rows and all(len(r) == 2 for r in rows), 'names: two columns')
def name(text, longest, where):
    check(0 < len(text) <= longest, where, text, 'is too long')
    check(not any(w in text for w in FORBIDDEN), where, text, 'is forbidden')
for a, b in rows: name(a + b, 7, 'names')
for p in WHO.values():
    name(p['nickname'], 7, 'people'); check(not p['sociatyId'] or p['sociatyId'] in GUILD, p['nickname'], 'is in no guild')
for g in GUILD.values(): name(g['name'], 7, 'guilds')
check(len({p['nickname'] for p in WHO.values()} | {h['name'] for h in HERO.values()}) == len(WHO) + len(HERO), 'two have one name')
check({c['battleMemberDto']['id'] for c in PEOPLE['cards']} == set(WHO) == set(ARENAS['ladder']), 'cards or ladder: not everybody')
for c in PEOPLE['cards']:
    team = [u['id'] for u in c['battleMemberDto']['units']]
    check(len(set(team)) == len(team) in (4, 5) and set(team) <= set(HERO), 'team of', c['battleMemberDto']['name'], team)
for m in re.finditer(r'"(?:playerId|sayerId|competitorId|player[12]Id)": "(\w+)"', json.dumps(LIFE)): check(m[1] in WHO or m[1] == '0', 'nobody is', m[1])
SHOWN = {'nickname': 'nickname', 'name': 'nickname', 'grade': 'grade', 'level': 'grade', 'roleId': 'roleId', 'icon': 'roleId', 'capability': 'capability'}
def same(v, where):
    """wherever a person is shown, he looks as in his own row"""
    if isinstance(v, dict):
        who = WHO.get(v.get('id') or v.get('playerId'))
        for k in v.keys() & SHOWN.keys() if who else (): check(v[k] == who[SHOWN[k]], where, who['nickname'], 'has another', k)
    for x in v.values() if isinstance(v, dict) else v if isinstance(v, list) else []: same(x, where)
for file, data in LIFE.items(): same(data, file)
mine = GUILDS['/sociaty/sociatyInfo']
check(len(mine['memberDto']['items']) == mine['memberCount'] <= mine['memberLimit'], 'guild: members')

# ---- chat: the message is itself a record in text form, with emoticons by number
for channel in ('/player/getChatCache', 'world', 'guild', 'private'):
    for m in CHAT[channel]:
        if 'message' not in m: continue
        said = json.loads(m['message'])
        check(said['name'] == m['sayerName'] and said['content'], channel, said)
        same({'id': m['sayerId'], 'level': said['level'], **said['data']}, channel)
        for n in re.findall(r'\[(\d+)\]', m['message']): check(265 <= int(n) <= 315, 'no emoticon', n)
check(len(CHAT['/player/getChatCache']) <= 30, 'chat: more than the client keeps')

# ---- texts and numbers in the forms that the client reads
for q in QUESTS['/quest/refresh'] + QUESTS['later']: check(q['quest']['goals'] and q['quest']['goals'][0]['actionGuide'], 'quest without goal', q['quest']['name'])
ids = [q['quest']['id'] for q in QUESTS['/quest/refresh'] + QUESTS['later']]; check(len(ids) == len(set(ids)), 'quests: an id twice')
check({str(e['id']) for e in ACHIEVEMENTS['/player/experience']['experiences']} == set(ACHIEVEMENTS['needs']), 'achievements: needs')
check([d['day'] for d in SIGNIN['/login/logonRewardDtos']['rewards']] == list(range(1, 31)), 'sign-in: 30 days')
tabs = [t['partyId'] for t in ACTIVITIES['/party/partyTypes']]
check(len(tabs) == len(set(tabs)) and not {0, 95, 96, 97, 98} & set(tabs), 'tabs', tabs)
check({str(t['partyId']) for t in ACTIVITIES['/party/partyTypes'] if t['logicId']} == set(ACTIVITIES['/party/partyDto']), 'tabs: one has no activity')
tasks = {}
for day in ACTIVITIES['/createserverparty/createServerPartyDto']['1']['partyDayDtos']:
    for tag in day['tagDtos']:
        for p in tag['partys']:
            tasks[str(p['id'])] = p
            if tag['tagTemplate'] == 1:
                # A look is called as the one that the player gets.
                look = p['rewards'][0].get('@record') == 'PackRoleDto'
                check(re.fullmatch(r'\d+,\d+,' + ('' if look else '[^,]+'), p['name']), 'sale', p['name'])
check(set(tasks) == set(ACTIVITIES['counts']), 'opening: counts')
steps = {}
for s in TUTORIAL['newbies']: steps[s['group']] = steps.get(s['group'], 0) + 1
check(steps == {10: 17, 15: 3, 16: 4, 20: 7, 25: 3, 30: 5, 33: 2, 35: 9, 40: 7, 50: 3, 60: 2, 70: 1, 80: 8, 90: 8, 100: 10, 110: 2, 120: 12, 130: 8, 140: 5, 150: 3}, 'tutorial', steps)
party = [p['id'] for p in INSTANCES['/party/partyInstance']]; check(party[0] == 1003 and party[3] == 2000, 'instances', party)
points = [p['pointData'] for p in INSTANCES['/expedition/getList']['point']]
check({str(p['id']) for p in points if p['landType'] == 1} == set(INSTANCES['expeditionFoes']), 'expedition: foes')
for a, b in zip(points, points[1:]): check(b['prePointId'] == a['id'], 'expedition: the way to', b['id'])
for pool, odds in DRAWS['odds'].items():
    check(abs(sum(o[2] for o in odds) - 10000) < 1, 'odds of draw', pool)
    gives = [u['staticId'] for kind in DRAWS['/store/storePetDto'][('low', 'high', 'party')[int(pool)]].values() for u in kind]
    check(sorted(gives) == sorted(o[0] for o in odds) and set(DRAWS['sure'][pool]['of']) <= set(gives), 'draw', pool, 'shows other things')
check(len({s['storeGroup'] for s in SHOPS['/store/occultStoreDto']}) == 6, 'six stores')

# ---- whatever is asked for can be reached. A rune of the highest quality rises no further
GROWTH, STAGES = world('growth'), world('stages')
MAPS, AREAS = STAGES['main'] + STAGES['elite'], STAGES['areas']
quests = QUESTS['/quest/refresh'] + QUESTS['later']
hero_grade, last_quality = max(h['maxGrade'] for h in HERO.values()), max(e['quality'] for e in GROWTH['equips'])
MOST = {'grade': len(world('levels')), 'heroes': len(HERO), 'heroGrade': hero_grade, 'three': hero_grade, 'quality': len(GROWTH['quality']) - 1,
        'star': max(map(int, GROWTH['starCost'])), 'rune': max(e['gradeLimit'] for e in GROWTH['equips'] if e['quality'] < last_quality),
        'stars': 3 * len(MAPS), 'chests': sum(len(c['starBox']['items']) for c in STAGES['chests']), 'ladder': len(ARENAS['ladder']),
        'division': len(ARENAS['/pvpqualifying/helpInfo']['levelRewards']), 'mainQuests': sum(100 < q['quest']['categoryId'] <= 900 for q in quests)}
def reach(goal, where):
    key, number = goal.split(':')
    if key in MOST: check(int(number) <= MOST[key], where, goal, 'is out of reach:', MOST[key], 'is the most')
    if key == 'pass': check(any(s['id'] == int(number) for s in MAPS), where, goal, 'is no stage')
    if key == 'area': check(any(a['id'] == int(number) for a in AREAS), where, goal, 'is no area')
for q in quests:
    goal = q['quest']['goals'][0]
    reach(goal['actionGuide'] if ':' in goal['actionGuide'] else f"{goal['actionGuide']}:{goal['needCount']}", f"quest {q['quest']['id']}")
for n, goal in ACHIEVEMENTS['needs'].items(): reach(goal, f'achievement {n}')
for n, goal in ACTIVITIES['counts'].items(): reach(goal, f'opening {n}')

print('\n'.join(wrong[:100]))
print(f'{len(WHO)} people, {len(GUILD)} guilds, {len(ids)} quests, {len(tasks)} opening tasks, {len(TUTORIAL["newbies"])} tutorial steps: {len(wrong) or "nothing"} wrong')
sys.exit(bool(wrong))
