// Writes the .amf files of this folder with two codecs that aren't ours.
//   npm install --no-save amfjs@1.3.1 amf3-ts@1.1.0 && node tests/messages/foreign/write.js
// Each is used where it keeps to the format: amfjs miscounts references to texts, so its messages repeat no text, and
// amf3-ts mixes up the names and values of typed objects, so it writes anonymous ones.
const { AMFEncoder, AMF3, Serializable } = require("amfjs");
const second = require("amf3-ts").AMF3;
const fs = require("fs");

const record = (alias, fields) => Object.assign(new Serializable(alias), fields);
const save = (name, bytes) => fs.writeFileSync(`${__dirname}/${name}.amf`, bytes);

function write(name, value) {
    const chunks = [];
    new AMFEncoder({ write: chunk => chunks.push(Buffer.from(chunk)) }).writeObject(value, AMF3);
    save(name, Buffer.concat(chunks));
}

const potion = record("com.trelo.zizod.item.msg.ZizodItemDto", { name: "低级体力药水", id: 40008, subUnits: [] });
const stack = (packId, count) => record("com.trelo.zizod.item.msg.ZizodPackItemDto", { item: potion, count, packId });
write("backpack", record("com.trelo.zizod.backpack.msg.ZizodBackpackDto", {
    packs: [stack("a", 127), null, stack("b", 16384)], capacity: 200, serial: 7,
}));

write("player", record("com.trelo.zizod.msg.ZizodPlayerDto", {
    serverTime: 1798286400, money: 268435455, exp: -1, nickname: "星河🌟", sociatyId: null, guest: true,
    newerThanTheClient: { deep: [1, 2] }, vipDto: record("com.trelo.zizod.vip.msg.VipDto", { id: 7 }),
}));

write("list", record("cn.morun.player.msg.ListDto", {
    items: ["text", 2.5, false, record("cn.morun.mail.msg.MailDto", { id: "m1" }),
            record("com.trelo.zizod.mail.msg.MailDto", { id: "m2", attachments: null }),
            record("com.trelo.zizod.Unheard", { id: 3 }), { plain: "map" }],
}));

const shared = { name: "星", id: "name" };
save("references", Buffer.from(second.stringify([shared, { id: "星" }, shared, new Date(1000)])));
