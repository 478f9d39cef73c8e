#!/usr/bin/env python3
"""A client of the application server, of nothing but Python and core/protocol/README.md.

    cliente.py HOST PORT USER TABLE NAME NEW_NAME [FIELD VALUE]    the password comes on the first line of its input

It finds the record of a table whose NAME is the first one, adds another one with NEW_NAME, and changes a field of the
first. What it reads and what it has written stands on its output.
"""
import hashlib
import socket
import struct
import sys
import unicodedata
import zlib

ALPHABETS = {  # by the type of a field: letters, and how many of them in how many bytes
    1: (" -+¡!\"¿?,.;:*/%&()='0123456789AÁÀÂÄaáàâäBbCcÇçDdEÉÈÊËeéèêëFfGgHhIÍÌÎÏiíìîïJjKkLlMmNnÑñOÓÒÔÖoóòôö"
        "PpQqRrSsTtUÚÙÛÜuúùûüVvWwXxYyZzºª", 8, 7),
    2: (" -+¡!\"¿?,.;:*/%&()<=>'$#0123456789ABCÇDEFGHIJKLMNÑOPQRSTUVWXYZºª", 4, 3),
    3: (" -0123456789ABCÇDEFGHIJKLMNÑOPQRSTUVWXYZ", 3, 2),
}
LATIN1, NUMBER = 4, 6


class Refused(Exception):
    """The server has answered with an error code."""


class Stream:
    """Reads what a QDataStream has written."""

    def __init__(self, data):
        self.data, self.at = data, 0

    def take(self, n):
        if self.at + n > len(self.data):
            raise ValueError("the stream ends too soon")
        self.at += n
        return self.data[self.at - n:self.at]

    def number(self, form):
        return struct.unpack(">" + form, self.take(struct.calcsize(form)))[0]

    def bytes(self):
        n = self.number("I")
        return b"" if n == 0xFFFFFFFF else self.take(n)

    def text(self):
        return self.bytes().decode("utf-16-be")

    def date_time(self):
        self.take(8 + 4)
        if self.number("B") == 2:
            self.take(4)

    def picture(self):
        if self.number("i"):
            self.take(8)
            name = b""
            while name != b"IEND":
                n, name = self.number("I"), self.take(4)
                self.take(n + 4)

    def list(self, read):
        return [read() for _ in range(self.number("I"))]


# A letter for each property of the objects below a table.
PROPERTIES = {
    0: "Nbib", 1: "biiibbibbttwbbddbibbiibTi", 2: "btTb", 3: "bitwbbb", 4: "iib", 5: "ii", 6: "tibt", 9: "bbbwbbdd",
    12: "", 39: "wttttttb", 81: "itt",
}


def read_objects(s, only=None):
    """The section of a container: its objects by kind. With `only` it stops behind that kind."""
    read = {"b": lambda: s.number("b"), "w": lambda: s.number("H"), "d": lambda: s.number("d"), "i": s.bytes,
            "t": s.text, "T": lambda: s.list(s.text), "N": lambda: s.list(lambda: (s.number("i"), s.text()))}
    kinds = {}
    for _ in range(s.number("H")):
        kind, n = s.number("h"), s.number("H")
        for _ in range(n):
            s.take(4)
            below = read_objects(s)
            name = s.bytes().decode("latin-1")
            read["N"](), s.take(4), s.text()
            kinds.setdefault(kind, []).append((name, [read[p]() for p in PROPERTIES[kind]], below))
        if kind == only:
            break
    return kinds


class Field:
    """Where something lies in a record, or in a key, and how it is packed."""

    def __init__(self, at, kind, length, decimals, signed):
        self.at, self.type, self.length, self.decimals, self.signed = at, kind, length, decimals, signed

    def pack(self, value):
        if self.type == NUMBER:
            n = round(float(value) * 10 ** self.decimals) + (self.signed << 8 * self.length - 1)
            return n.to_bytes(self.length, "big")
        if self.type == LATIN1:
            return value.encode("latin-1").ljust(self.length, b"\0")
        letters, many, size = ALPHABETS[self.type]
        packed = b""
        for start in range(0, -(-self.length // size) * many, many):
            n = 0
            for c in value[start:start + many].ljust(many):
                simple = unicodedata.normalize("NFD", c)[0].upper()
                n = n * len(letters) + letters.index(next((x for x in (c, c.upper(), simple) if x in letters), " "))
            packed += n.to_bytes(size, "big")
        return packed[:self.length]

    def unpack(self, record):
        data = record[self.at:self.at + self.length]
        if self.type == NUMBER:
            n = int.from_bytes(data, "big")
            return (n - (self.signed << 8 * self.length - 1) if n else 0) / 10 ** self.decimals
        if self.type == LATIN1:
            return data.rstrip(b"\0").decode("latin-1")
        letters, many, size = ALPHABETS[self.type]
        text = ""
        for start in range(0, len(data) // size * size, size):
            n, group = int.from_bytes(data[start:start + size], "big"), ""
            for _ in range(many):
                n, place = divmod(n, len(letters))
                group = letters[place] + group
            text += group
        return text.rstrip()


class Client:
    """A session with the first data instance that its user may use."""

    def __init__(self, host, port, user, password):
        self.link = socket.create_connection((host, port), timeout=60)
        digest = hashlib.sha1(password.encode("latin-1") or b"\x7f").hexdigest()
        system = struct.pack(">IIiibiq", 0, 0, 0, 0, 0, 0, 0)
        self.ask("R", 0, user, digest, values=value(system))
        self.session = self.text()
        self.ask("S", 0, self.session)
        self.ask("R", 6, self.session, "0")
        numbers = [self.instance() for _ in range(self.number("I"))]
        self.ask("R", 3, self.session, "%x" % numbers[0], "1", "0")
        self.session = self.text()
        self.instance()
        self.tables = read_tables(zlib.decompress(self.value()[4:]))
        while self.number("B"):  # attached files
            self.text(), self.read(self.number("Q"))

    def ask(self, group, command, *parameters, values=b""):
        line = " ".join(["Z%s%02x" % (group, command)] + [p.replace(" ", "\t") for p in parameters])
        self.link.sendall(line.encode("latin-1") + b"\n" + values)
        while True:
            status, number = self.number("B"), self.number("H")
            if status == 1:
                return
            if status != 2:
                raise Refused(number)
            self.text()  # how far it is

    def read(self, n):
        data = b""
        while len(data) < n:
            more = self.link.recv(n - len(data))
            if not more:
                raise ConnectionError("the server has closed the link")
            data += more
        return data

    def number(self, form):
        return struct.unpack(">" + form, self.read(struct.calcsize(form)))[0]

    def value(self):
        return self.read(self.number("I"))

    def text(self):
        return Stream(self.value()).text()

    def instance(self):
        s = Stream(self.value())
        s.take(4)
        return s.number("I")

    def record(self):
        """Its number and its bytes."""
        s = Stream(self.value())
        return s.number("i"), s.bytes()

    def find(self, table, name):
        """The numbers of the records with that name, by the index NAME."""
        field, parts = self.tables[table][0]["NAME"], self.tables[table][1]["NAME"]
        key, whole = parts[0].pack(name), sum(part.length for part in parts) + 4
        limits = value(key.ljust(whole, b"\0")) + key.ljust(whole, b"\xff")
        self.ask("R", 0x16, self.session, table, "NAME", values=limits)
        s = Stream(self.value())
        n = s.number("I")
        s.take(1)
        numbers = [s.number("I") for _ in range(n)]
        return [n for n in numbers if field.unpack(self.fetch(table, n)) == name]  # the key may tell less

    def fetch(self, table, number):
        self.ask("R", 8, self.session, table, values=struct.pack(">I", number))
        return self.record()[1]

    def add(self, table, **fields):
        """A new record, as the server has stored it."""
        layout = self.tables[table][0]
        empty = bytes(1 + sum(f.length for f in layout.values()))
        return self.write(lambda t: self.send(0x0D, t, table, 0, change(layout, empty, fields)) or self.record())

    def change(self, table, number, **fields):
        def work(transaction):
            self.ask("R", 0x0B, self.session, transaction, table, values=struct.pack(">I", number))
            locked = self.record()[1]
            self.send(0x0F, transaction, table, number, change(self.tables[table][0], locked, fields))
            return self.record() if self.number("B") else None
        return self.write(work)

    def send(self, command, transaction, table, number, record):
        self.ask("R", command, self.session, transaction, table,
                 values=value(struct.pack(">i", number) + value(record) + b"\0"))

    def write(self, work):
        """Runs something in a transaction of its own, which is taken back when it fails."""
        self.ask("R", 0x19, self.session, values=value(value("cliente.py".encode("utf-16-be"))))
        transaction = "%x" % self.number("I")
        try:
            result = work(transaction)
        except Refused:
            self.ask("R", 0x1B, self.session, transaction)
            raise
        self.ask("R", 0x1A, self.session, transaction)
        return result


def value(data):
    return struct.pack(">I", len(data)) + data


def change(layout, record, fields):
    for name, content in fields.items():
        f = layout[name]
        record = record[:f.at] + f.pack(content) + record[f.at + f.length:]
    return record


def read_tables(box):
    """The fields of each table, and the parts of a key of each index that accepts repeated ones."""
    s = Stream(box)
    s.take(2 + 4 + 1), s.text(), s.text(), s.take(4), s.date_time(), s.text(), s.text(), s.take(4), s.text()
    s.picture(), s.picture()
    for _ in range(3):
        s.list(s.text)
    if s.number("I") or s.number("I"):
        raise ValueError("this box has palettes or fonts")
    s.list(s.text)
    for _ in range(3):
        s.bytes()
    tables = {}
    for name, _, below in read_objects(s, only=0)[0]:
        fields, at = {}, 1
        for field, properties, _ in below.get(1, []):
            fields[field] = Field(at, properties[7], *properties[11:14])
            at += properties[11]

        def part(mode, field, _, length, conversion, decimals, signed):
            whole = fields.get(field.decode("latin-1"))
            if mode == 0:
                return whole
            if whole and not conversion:
                decimals, signed = whole.decimals, whole.signed
            kind = {1: NUMBER, 6: 1, 7: 2, 8: 3}.get(conversion, whole.type if whole else LATIN1)
            return Field(0, kind, length, decimals, signed)

        keys = {index: [part(*p) for _, p, _ in parts[3]]
                for index, properties, parts in below.get(2, []) if properties[0] == 3}
        tables[name] = fields, keys
    return tables


def main():
    host, port, user, table, name, new_name, *changes = sys.argv[1:]
    client = Client(host, int(port), user, sys.stdin.readline().rstrip("\n"))
    layout = client.tables[table][0]

    def show(record):
        print(*(name + "=" + str(f.unpack(record)) for name, f in layout.items() if f.type in (*ALPHABETS, 4, 6)))

    number = client.find(table, name)[0]
    show(client.fetch(table, number))
    show(client.add(table, NAME=new_name)[1])
    if changes:
        client.change(table, number, **dict(zip(changes[::2], changes[1::2])))
        show(client.fetch(table, number))
    client.ask("R", 5, client.session)


if __name__ == "__main__":
    main()
