/*
 * Plays rows of key presses into a RafagaDeTeclas and checks which codes it takes for a scanner's
 * reading. The table gives the keys, the time between them and the lead after an earlier letter;
 * the test turns them into key codes with rising times. Time is passed in as a number, so slow
 * rows take no longer to run than quick ones.
 */
#include "devgui/shell/RafagaDeTeclas.h"

#include <QtTest>

/// What comes as a scanner sends it, and what people and other programs type.
class tst_rafaga_de_teclas : public QObject
{
    Q_OBJECT
private slots:
    void esLectura_data();
    void esLectura();
};

void tst_rafaga_de_teclas::esLectura_data()
{
    QTest::addColumn<QString>("teclas"); // "^" is Shift, "<" the key that deletes, "_" a moment
    QTest::addColumn<int>("ms");
    QTest::addColumn<int>("trasLetra");
    QTest::addColumn<QString>("leido");
    const struct
    {
        const char *nombre, *teclas;
        int ms, trasLetra;
        const char* leido;
    } casos[] = {
        {"a code", "8400026000015\n", 2, 0, "8400026000015"},
        {"slowly", "8400026000015\n", 35, 0, "8400026000015"},
        {"behind a quantity", "8400026000015\n", 2, 200, "8400026000015"},
        {"with Tab", "8400026000015\t", 2, 0, "8400026000015"},
        {"with letters and Shift", "^A^B^C-1234^X\n", 2, 0, "ABC-1234X"},
        {"two, each with two Returns", "8400026000015\n\n8400026000022\n^\n", 2, 0, "8400026000015 8400026000022"},
        {"one behind the other", "ABC-1234\n_ABC-1235\n", 2, 0, "ABC-1234 ABC-1235"},
        {"without Return", "8400026000015", 2, 0, ""},
        {"a busy computer", "84000_26000015\n", 2, 0, "8400026000015"},
        {"typed", "8400026000015\n", 60, 0, ""},
        {"typed by a quick hand", "84_0_0026_0_00015\n", 25, 0, ""},
        {"right behind a letter", "8400026000015\n", 2, 60, "8400026000015"},
        {"a word behind another one", "pedido2027\n", 2, 60, ""},
        {"a short number", "1550\n", 0, 0, ""},
        {"a name", "manzanilla\n", 0, 0, ""},
        {"a text", "tel. 941234567\n", 0, 0, ""},
        {"in the place of its short form", "<<941234567\n", 0, 0, ""},
        {"a name and a password", "ana\tsecreto2027\n", 0, 0, ""},
        {"a code and more", "8400026000015\nhoy", 0, 0, ""},
    };
    for (const auto& caso : casos)
        QTest::newRow(caso.nombre) << QString(caso.teclas) << caso.ms << caso.trasLetra << QString(caso.leido);
}

void tst_rafaga_de_teclas::esLectura()
{
    QFETCH(QString, teclas);
    QFETCH(int, ms);
    QFETCH(int, trasLetra);
    QFETCH(QString, leido);
    RafagaDeTeclas rafaga;
    QStringList codigos;
    quint32 hora = 1000;
    // An earlier "x" goes in at 1000, and the row starts trasLetra later: with 200 the first key
    // comes at 1200.
    if (trasLetra)
        rafaga.Anade('x', hora);
    hora += quint32(trasLetra);
    for (const QChar tecla : teclas) {
        // The pause sends no key and adds to the usual step: with ms at 2 the next key comes 72
        // after the last one.
        if (tecla == '_') {
            hora += 70;
            continue;
        }
        static const QHash<QChar, quint32> mandos = {{'\n', 0xff0d}, {'\t', 0xff09}, {'^', 0xffe1}, {'<', 0xff08}};
        rafaga.Anade(mandos.value(tecla, tecla.unicode()), hora);
        // Asked after each key, so a code has to show up for one key alone; the second Return of a
        // row must not bring it again.
        if (!rafaga.GetCodigo().isEmpty())
            codigos << rafaga.GetCodigo();
        hora += quint32(ms);
    }
    // The verdict falls after the last key: "a code and more" has to end empty even if a code was
    // gathered on the way.
    QCOMPARE(rafaga.EsLectura() ? codigos.join(' ') : QString(), leido);
}

QTEST_APPLESS_MAIN(tst_rafaga_de_teclas)
#include "tst_rafaga_de_teclas.moc"
