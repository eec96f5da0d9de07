"""The two programs talk to each other: python3 console_session.py BUILD_FOLDER"""
import re, subprocess, sys


def start(name, *options):
    return subprocess.Popen([f'{sys.argv[1]}/{name}', *options], stdin=subprocess.PIPE, stdout=subprocess.PIPE,
                            encoding='utf-8', bufsize=1)


def expect(program, pattern, skipping=False):
    # The gateway may push at any moment.
    for line in program.stdout:
        print(line.rstrip()[:160])
        if found := re.match(pattern, line): return found
        if not skipping and not line.startswith('push '): break
    sys.exit(f'expected {pattern}')


def command(line):
    print(line, file=gateway.stdin)
    expect(gateway, 'ok$', skipping=True)


def ask(line, pattern):
    print(line, file=client.stdin)
    expect(client, pattern)


gateway = start('gateway', '--port', '0', '--web-port', '0')
try:
    port = expect(gateway, r'.* listens on port (\d+)', skipping=True)[1]
    client = start('console', '--port', port, '--login', 'veteran', '--expiry', '4')
    expect(client, 'joined as client 7')
    expect(client, 'logged in as 星河入梦')

    ask('/player/backpack', r'reply /player/backpack .*ZizodBackpackDto.*"capacity":260.*低级体力药水')
    ask('/pvebattle/instanceInfo [1]', 'error /pvebattle/instanceInfo 3419 副本不存在')
    command('push GeneralBroadcastNotify {"message": "大家好"}')
    expect(client, 'push .*GeneralBroadcastNotify.*大家好')
    command('ignore')
    ask('/player/backpack', 'time-out')
    command('drop')
    expect(client, 'closed')
    command('quit')
    sys.exit(0 if (client.wait(), gateway.wait()) == (1, 0) else 'unexpected exit codes')
finally:
    gateway.kill()
