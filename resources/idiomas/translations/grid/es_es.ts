<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="es_ES" sourcelanguage="en">
<context>
    <name>Qtitan::Grid</name>
    <message>
        <source>SUM</source>
        <translation>Suma</translation>
    </message>
    <message>
        <source>MIN</source>
        <translation>Mín.</translation>
    </message>
    <message>
        <source>MAX</source>
        <translation>Máx.</translation>
    </message>
    <message>
        <source>AVG</source>
        <translation>Media</translation>
    </message>
</context>
</TS>
