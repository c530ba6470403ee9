// A stock Socket.IO server: push.js [tls]. It prints its port, and ends with its standard input.
const fs = require("fs");
const read = (name) => fs.readFileSync(`${__dirname}/${name}`);
const answer = (_, response) => response.writeHead(200, { "x-errno": "0" }).end();
const web =
  process.argv[2] === "tls"
    ? require("https").createServer({ key: read("key.pem"), cert: read("certificate.pem") }, answer)
    : require("http").createServer(answer);

const io = require("socket.io")(web, { transports: ["websocket"], pingInterval: 100, pingTimeout: 600_000 });
io.use((socket, next) => next(socket.handshake.query["x-token"] === "good token&" ? undefined : new Error("no")));
io.on("connection", (socket) => {
  socket.conn.once("heartbeat", () => socket.emit("/debug", "the ping was answered"));

  // The bodies are enciphered, so it sends back what it got: a mail's id reads the same in request and reply.
  socket.on("CClaimMail", (body, packed, acknowledge) => {
    socket.emit("/push", "SListGifts");
    socket.emit("/push", "SHeartBeat", Buffer.from("junk"));
    socket.emit("/push", "SClaimMail", body);
    socket.emit("/push", "SHeartBeat");
    acknowledge(0, "", body);
  });
  socket.on("CCheckClaimMail", (body, packed, acknowledge) => acknowledge("-1", `packed: ${packed}`, body, packed));
  socket.on("CListGifts", (body, packed, acknowledge) => acknowledge(16, "expired"));
  socket.on("CListInvited", () => socket.disconnect(true));
});

web.listen(0, "127.0.0.1", () => console.log(web.address().port));
process.stdin.on("end", () => process.exit()).resume();
