#!/usr/bin/env python3
"""A game server that leads a new player to the first victories, as docs/own-game.md tells.

    small-server.py PACKAGE WRITABLE

It serves the game that runs with this package and writable folder, and prints each request and its answer.
Records last as long as it runs. It needs the program "openssl".
"""
import gzip
import json
import subprocess
import sys
import time
import uuid
from http.cookies import SimpleCookie
from http.server import BaseHTTPRequestHandler, ThreadingHTTPServer
from pathlib import Path
from xml.etree import ElementTree

OK, FAILED, REPEATED_LOGIN = "1000", "1001", "1053"
STAGES = [f"stage{number}" for number in range(1, 11)]
ENERGY_OF_A_STAGE = 6

# What a victory brings, by how its report tells it: sums, counts by item, and new entries by id.
SUMS = {"gold": "gold", "copper": "copper", "ownPetExp": "ownPetExp", "dropEnergy": "energy"}
COUNTS = {"materialMap", "itemMap", "fragmentMap", "ownTreasureBoxMap", "ownExtraItemMap", "ownPetGemMap"}
ENTRIES = {"characterEntMap", "aidEntMap", "policyEntMap", "equipMap", "policyMap"}

records = {}  # by account
sessions = {}  # by account: a login on another device ends the last


class Refusal(Exception):
    """Its text is the code."""


def cipher(data, *direction):
    """DES, blocks by themselves, padded. Triple DES with one key three times is the same."""
    key = (Path(sys.argv[1], "data/cipher.key").read_bytes()[:8] * 3).hex()
    command = ["openssl", "enc", "-des-ede3-ecb", "-K", key, *direction]
    return subprocess.run(command, input=data, stdout=subprocess.PIPE, check=True).stdout


def new_stage(name):
    return {"stageName": name, "enterCount": 0, "passLevel": -1, "eventId": -1}


def new_record(account):
    return {
        "record_id": account, "recordName": account, "createRecordTime": int(time.time()),
        "teamLevel": 1, "teamExp": 0, "maxStageIdx": 0, "gold": 0, "copper": 0, "energy": 120, "ownPetExp": 0,
        "talent": {"points": 0, "index": 0},
        "firstRoleId": 1, "characterEntSn": 2, "curRoleIdMap": {"0": {"roleIdList": [1, -1, -1]}},
        "characterEntMap": {"1": {"id": 1, "infoId": "ASSA_1", "level": 1, "starLevel": 1,
                                   "atk": 62, "def": 24, "hp": 520, "skill": 40, "power": 572}},
        "recordInfos": {"stage1": new_stage("stage1")}, "guideStatusMap": {}, "funcUnlockStatusMap": {},
    }


def log_in(body, server):
    here = {"id": 1, "name": "Small town", "state": 0, "location": server.address}
    return {"re": 1, "lastId": 1, "my_servers": [1], "servers": {"1": here}}


def enter_stage(body, record):
    record["energy"] -= ENERGY_OF_A_STAGE
    return {"energy": record["energy"], "leftTime": -1}


def take_progress(body, record):
    for kind in ("guideStatusMap", "funcUnlockStatusMap"):
        record[kind].update(body.get(kind, {}))
    for kind in ("achMap", "dayMissionMap"):
        for mission, progress in body.get(kind, {}).items():
            record.setdefault(kind, {}).setdefault(mission, {}).update(progress)
    record.update(body.get("statisMap", {}))
    return {}


def raise_team(record, stage):
    """No report tells the experience."""
    experience = ElementTree.parse(Path(sys.argv[1], f"data/stage/{stage['stageName']}.xml")).find("simpleInfo")
    levels = json.loads(Path(sys.argv[1], "data/teamGrow/teamExp.json").read_text())
    needed = {row["level"]: row["exp"] for row in levels}
    record["teamExp"] += int(experience.get("teamExp" if stage["passLevel"] > 0 else "firstTeamExp", 0))
    while record["teamExp"] >= needed.get(record["teamLevel"], sys.maxsize):
        record["teamExp"] -= needed[record["teamLevel"]]
        record["teamLevel"] += 1


def win_stage(body, record):
    """The report tells what the battle has brought, not what the player has now."""
    take_progress(body, record)
    for member, gain in body.items():
        if member in SUMS:
            record[SUMS[member]] += gain
        elif member in COUNTS:
            store = record.setdefault(member, {})
            store.update({item: store.get(item, 0) + count for item, count in gain.items()})
        elif member in ENTRIES:
            record.setdefault(member, {}).update(gain)
        elif member.endswith("Sn") or member == "curUnlockSkillIdx":
            record[member] = gain
    record["talent"]["points"] += body.get("talent_incPt", 0)
    stages, name = record["recordInfos"], body["stageName"]
    stage = stages.setdefault(name, new_stage(name))
    raise_team(record, stage)
    stage["enterCount"] += 1
    stage["passLevel"] = max(stage["passLevel"], body["stars"])
    if name in STAGES:
        number = STAGES.index(name) + 1
        record["maxStageIdx"] = max(record["maxStageIdx"], number)
        for following in STAGES[number:number + 1]:
            stages.setdefault(following, new_stage(following))
    print("VICTORY", name, flush=True)
    # The game adds the energy that was found by itself.
    return {key: record[key] for key in ("gold", "copper", "teamLevel", "teamExp")}


def take_operations(body, record):
    for operation in body["cacheOperList"]:
        change = json.loads(operation["param"])
        if operation["type"] in ("guideMap", "unlockMap"):
            take_progress(change, record)
        elif operation["type"] == "antiAddictionTime":
            record["curTotalPlayTime"] = change
        else:
            raise Refusal(FAILED)
    return {}


# Before there is a session.
ENTRANCE = {
    "account/quenmarks/loginTovix": lambda body, server: {"ac": body["token"], "pw": "secret"},
    "account/quenmarks/login": log_in,
}
FUNCTIONS = {
    "getAllRecord": lambda body, record: record,
    "getMailData": lambda body, record: {"mailDataMap": {}},
    "initConfig": lambda body, record: {},
    "mopelCheckTime": lambda body, record: {"time": int(time.time())},
    "updateCurEnergy": lambda body, record: {"curEnergy": record["energy"], "leftTime": -1},
    "enterTravel": lambda body, record: {},
    "getCurStageEnterTimes": lambda body, record: {"curTimes": 0},
    "stage/enter": enter_stage,
    "stage/successPre": lambda body, record: {},
    "stage/success": win_stage,
    "stage/fail": take_progress,
    "uploadCacheWebserversOper": take_operations,
    "uploadStatisticsData": take_progress,
    "uploadFuncUnlockStatus": take_progress,
}


class Handler(BaseHTTPRequestHandler):
    protocol_version = "HTTP/1.1"

    def do_POST(self):
        data = self.rfile.read(int(self.headers.get("Content-Length", 0)))
        text = gzip.decompress(cipher(data, "-d")).decode() if data else "{}"
        name = self.path.strip("/")
        cookie = SimpleCookie(self.headers.get("Cookie", "")).get("session")
        self.session = cookie.value if cookie else ""
        try:
            answer = OK + json.dumps(self.call(name, json.loads(text)))
        except Refusal as refusal:
            answer = str(refusal)
        packed = cipher(gzip.compress(answer.encode()))
        self.send_response(200)
        self.send_header("SMCODING", "2")
        self.send_header("Set-Cookie", f"session={self.session}; Path=/")
        self.send_header("Content-Length", str(len(packed)))
        self.end_headers()
        self.wfile.write(packed)
        print(name, text, "->", answer, flush=True)

    def call(self, name, body):
        if name in ENTRANCE:
            return ENTRANCE[name](body, self.server)
        if name == "loginServer":
            self.session = sessions[body["ac"]] = uuid.uuid4().hex
            return records.setdefault(body["ac"], new_record(body["ac"]))
        account = next((account for account, session in sessions.items() if session == self.session), None)
        if account is None:
            raise Refusal(REPEATED_LOGIN)
        if name not in FUNCTIONS:
            raise Refusal(FAILED)
        return FUNCTIONS[name](body, records[account])

    def log_message(self, *_):
        pass


def main():
    server = ThreadingHTTPServer(("127.0.0.1", 0), Handler)
    server.address = f"127.0.0.1:{server.server_port}"
    Path(sys.argv[2], "server_settings.xml").write_text(f"""<plist version="1.0"><dict>
  <key>current</key><string>small</string>
  <key>small</key><dict>
    <key>account_server_pre</key><string>http://{server.address}/account/</string>
    <key>payment_server_pre</key><string>http://{server.address}/payment/</string>
  </dict>
</dict></plist>
""")
    print("ready", flush=True)
    server.serve_forever()


if __name__ == "__main__":
    main()
