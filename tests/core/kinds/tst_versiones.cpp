/*
 * Writes objects in the stream layout of an earlier version of their kind, loads them with today's
 * code and checks what arrives. Pon fills the old values, LeeVersion writes them to memory and
 * reads them back, and the three tests build on that. One goes through each older version of the
 * registered kinds with default values, one follows chosen values from their old property index to
 * the current one, and one loads a pipe before its target table has fields.
 */
#include "core/kinds/Campo.h"
#include "core/kinds/ResolucionTubo.h"
#include "core/kinds/TuboFicha.h"
#include "core/store/ZCMapEstibador.h"

#include <QTest>

/// Objects that older versions stored: read to their last byte, and every value in its new place.
class TestVersiones : public QObject
{
    Q_OBJECT

private slots:
    void everyOlderLayoutIsReadToItsEnd();
    void valuesFindTheirPlace_data();
    void valuesFindTheirPlace();
    void formulasOfAPipeWaitForTheirFields();
};

using Valores = QMap<int, QVariant>;
// Lets the map travel in a QVariant, which addColumn and QFETCH need. Its keys are property
// indexes: of the old layout in "viejos", of the current one in "nuevos".
Q_DECLARE_METATYPE(Valores)

static void Pon(ZCValoresPropiedades& valores, int i, const QVariant& v)
{
    // The type declared by the old layout picks the conversion, not the type of the variant, so
    // the rows can be written with plain numbers and strings.
    switch (valores.Tipo(i)) {
    case tdIdentificador: valores.ValorPropio<ZCIdentificadorPrimario>(i).SetID(v.toString()); break;
    case tdReferencia: valores.ValorPropio<ZCIdentificadorRef>(i).SetID(v.toString()); break;
    case tdFormula: valores.ValorPropio<ZCFormula>(i).SetFormula(v.toString()); break;
    case tdListaFormulas:
        for (const QString& formula : v.toStringList())
            valores.ValorPropio<QList<ZCFormula>>(i).append(ZCFormula(formula));
        break;
    case tdBool: valores.ValorPropio<bool>(i) = v.toBool(); break;
    case tdInt8: valores.ValorPropio<qint8>(i) = qint8(v.toInt()); break;
    case tdUInt16: valores.ValorPropio<quint16>(i) = quint16(v.toInt()); break;
    case tdInt32: valores.ValorPropio<int>(i) = v.toInt(); break;
    // QFAIL leaves only Pon: the test is marked as failed, but LeeVersion goes on with the
    // remaining values.
    default: QFAIL("no such value here");
    }
}

/// Reads what `version` of the kind would have written.
static bool LeeVersion(ZCMapObjeto& objeto, quint16 version, const Valores& valores)
{
    const ZCMapInfo& info = objeto.GetInfo();
    ZCValoresPropiedades viejos = info.NuevosValores(version);
    // Properties that are not listed keep what NuevosValores gave them, so an empty map writes a
    // whole object of defaults.
    for (auto i = valores.begin(); i != valores.end(); ++i)
        Pon(viejos, i.key(), i.value());

    // The header must follow the order and the integer widths that LoadBinary reads; one field of
    // another size would shift everything after it.
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::ReadWrite);
    s << info.magic << version << quint16(0);
    s << ZCIdentificadorPrimario("VIEJO") << QMap<qint32, QString>() << qint32(0) << QString();
    // A version with its own type table writes all its values. Without one, the current property
    // list decides, and calculated properties are left out of the stream.
    for (int i = 0; i < viejos.count(); ++i)
        if (info.GetVersionAnterior(version).tipos || info.propiedades[i].editor != teCalculada)
            viejos.Save(i, s);
    // Each check catches another error: a load that reports failure, bytes left over because the
    // layout was read too short, and a header read out of step, which would spoil the identifier.
    s.device()->seek(0);
    return objeto.ZCMapObjeto::LoadBinary(s) && s.atEnd() && objeto.GetIdentificador().GetTexto() == "VIEJO";
}

void TestVersiones::everyOlderLayoutIsReadToItsEnd()
{
    // Runs from version 0 to the one before the current, so a kind still at version 0 adds no
    // case.
    for (const ZCMapInfo* info : _apMapinfoObjetos)
        for (quint16 version = 0; version < info->GetVersion(); ++version) {
            const ZCVersionAnterior& anterior = info->GetVersionAnterior(version);
            // A version without its own type table is read by way of the current property list, so
            // it must have fewer properties than there are now.
            QVERIFY2(anterior.tipos || anterior.numero < info->numPropiedades, info->singular);
            ZCMapObjeto objeto(nullptr, info->kind);
            QVERIFY2(LeeVersion(objeto, version, {}), info->singular);
        }
}

void TestVersiones::valuesFindTheirPlace_data()
{
    // Column names and types must match the QFETCH lines of valuesFindTheirPlace; the kind travels
    // as int and is cast back there.
    QTest::addColumn<int>("kind");
    QTest::addColumn<int>("version");
    QTest::addColumn<Valores>("viejos");
    QTest::addColumn<Valores>("nuevos");

    const QString forma = "caja@F1";
    const QString formaTotal = "12  caja@F1";
    // The old form text gains the prefix "12  " in 0, and 1 holds that prefix alone. A new
    // property takes place 8, so the old true of 8 is expected in 9.
    QTest::newRow("a grid's forms say their kind")
        << int(moRejilla) << 0 << Valores{{0, forma}, {7, 2}, {8, true}}
        << Valores{{0, formaTotal}, {1, "12  "}, {7, 2}, {8, false}, {9, true}};
    QTest::newRow("a grid's header height starts anew")
        << int(moRejilla) << 2 << Valores{{10, 40}, {14, 30}} << Valores{{10, 0}, {14, 30}, {25, 0u}};
    // The true of 21 ends as 0 there, while 38 becomes 1. In the next row, which sets neither 20
    // nor 21, 38 is 0.
    QTest::newRow("a column with an edit menu")
        << int(moColumna) << 0 << Valores{{0, 120}, {20, "caja@M"}, {21, true}}
        << Valores{{0, 120}, {20, "caja@M"}, {21, 0}, {36, 1}, {38, 1}, {44, true}};
    QTest::newRow("a column without one") << int(moColumna) << 0 << Valores{} << Valores{{36, 1}, {38, 0}, {44, true}};
    QTest::newRow("a tree") << int(moArbol) << 0 << Valores{{3, true}, {6, forma}}
                            << Valores{{3, true}, {6, formaTotal}};
    // The number 4 turns into the text "4" at the same index.
    QTest::newRow("columns of a pigeon-hole view") << int(moCasillero) << 0 << Valores{{1, 4}} << Valores{{1, "4"}};
    QTest::newRow("forms of a pigeon-hole view")
        << int(moCasillero) << 1 << Valores{{1, "A"}, {10, forma}} << Valores{{1, "A"}, {10, formaTotal}};
    // Of the three rows on old property 45, only this one, with 18 in property 0 and false in 45,
    // expects 0 in 74; the other two expect 1. The flag itself moves from 45 to 46.
    QTest::newRow("a text box without context menu")
        << int(moControl) << 0 << Valores{{0, 18}, {45, false}} << Valores{{0, 18}, {46, false}, {74, 0}, {81, true}};
    QTest::newRow("a text box with one") << int(moControl) << 0 << Valores{{0, 18}, {45, true}}
                                         << Valores{{46, true}, {74, 1}};
    QTest::newRow("any other control") << int(moControl) << 0 << Valores{{0, 5}, {45, false}} << Valores{{74, 1}};
    // Each index moves up by one, and the whole numbers -5 and 200 come back as -5.0 and 200.0.
    QTest::newRow("range of a control") << int(moControl) << 0 << Valores{{12, "X"}, {39, -5}, {40, 200}}
                                        << Valores{{13, "X"}, {40, -5.0}, {41, 200.0}};
    // The value of 88 takes place 12 and pushes the old 12 to 13.
    QTest::newRow("record extension of a control")
        << int(moControl) << 3 << Valores{{12, "X"}, {88, "EXT"}} << Valores{{12, "EXT"}, {13, "X"}};
    QTest::newRow("number format of a control") << int(moControl) << 4 << Valores{{82, true}} << Valores{{82, 0}};
    QTest::newRow("a sub-control") << int(moSubcontrol) << 1 << Valores{{3, "EXT"}} << Valores{{3, "EXT"}, {4, 0}};
    QTest::newRow("a step of a search") << int(moComponenteBusqueda) << 0 << Valores{{2, "X"}, {3, 2}}
                                        << Valores{{2, 0}, {3, "X"}, {5, 2}};
    // Here the form moves from 1 to 3 but keeps its text, without the prefix that grids and trees
    // get.
    QTest::newRow("an index of a locator")
        << int(moIndiceLocalizador) << 1 << Valores{{0, "X"}, {1, forma}} << Valores{{0, 0}, {1, "X"}, {3, forma}};
    QTest::newRow("a process") << int(moProceso) << 0 << Valores{{0, 2}, {2, 1}}
                               << Valores{{0, 2}, {2, 1}, {3, 0}, {4, ""}};
    QTest::newRow("control of an event") << int(moEventoConnect) << 0 << Valores{{0, "X"}, {3, "M"}}
                                         << Valores{{0, "X"}, {3, "M"}};
    QTest::newRow("an event handler") << int(moEventoSlot) << 0 << Valores{} << Valores{{0, 0}};
    QTest::newRow("a QML list, twice") << int(moPVCListaQML) << 0 << Valores{{1, "A"}, {3, forma}}
                                       << Valores{{0, ""}, {2, "A"}, {4, formaTotal}};
    QTest::newRow("an advanced grid") << int(moTitanGrid) << 0 << Valores{{14, forma}, {18, 2}}
                                      << Valores{{14, formaTotal}, {18, 2}};
    QTest::newRow("a column of one") << int(moTitanCol) << 0 << Valores{{17, "B"}}
                                     << Valores{{17, "B"}, {20, -1}, {36, true}};
}

void TestVersiones::valuesFindTheirPlace()
{
    QFETCH(int, kind);
    QFETCH(int, version);
    QFETCH(Valores, viejos);
    QFETCH(Valores, nuevos);
    ZCMapObjeto objeto(nullptr, EMITipoMapObjeto(kind));
    QVERIFY(LeeVersion(objeto, quint16(version), viejos));
    // Compares only the listed indexes, so a row says nothing about the rest. On failure the
    // message gives the index and the value found.
    for (auto i = nuevos.begin(); i != nuevos.end(); ++i)
        QVERIFY2(objeto.variantDataPropiedad(i.key()) == i.value(),
                 qPrintable(QString::number(i.key()) + ": " + objeto.variantDataPropiedad(i.key()).toString()));
}

void TestVersiones::formulasOfAPipeWaitForTheirFields()
{
    using Par = QPair<ZCIdentificadorPrimario, ZCFormula>;
    const auto par = [](const char* campo, const char* formula) {
        return Par(ZCIdentificadorPrimario(campo), ZCFormula(formula));
    };
    ZCMapCaja* datos = GetEstibador()->NewCajaDatos();
    ZCMapObjeto* tabla = datos->NewObjeto(moTabla);
    const QString destino = tabla->GetFullID().GetTexto();
    const Valores viejos{{0, destino}, {2, QStringList{"A", "B", "C"}}};

    // The table has no fields yet, as when its box is read after that of the pipe.
    ZCMapCaja* aplicacion = GetEstibador()->NewCajaAplicacion();
    ZCMapObjeto* tubo = aplicacion->NewObjeto(moTuboFicha);
    QVERIFY(LeeVersion(*tubo, 0, viejos));
    // With no fields to match, the formulas keep their order and carry an empty field identifier;
    // that order is all that can pair them later.
    QCOMPARE(GetFormulasResolucionCamposEnDestinoTuboFicha(tubo),
             ZCListaCampoFormula({par("", "A"), par("", "B"), par("", "C")}));

    for (const char* id : {"F0", "F1", "F2"})
        QVERIFY(tabla->NewObjeto(moCampo)->SetIdentificadorOnly(ZCIdentificadorPrimario(id), false));
    // A formula field takes no value from the pipe: by position B belongs to F1, so its pair
    // disappears and A with F0 and C with F2 remain.
    QVERIFY(SetTipoCampo(tabla->GetObjeto(moCampo, ZCIdentificadorPrimario("F1")), tcFormulaNumerica));
    // Cleared first, so that the last check on this box shows that completing the pipes does not
    // mark it as modified.
    aplicacion->SetUnModified();
    CompletaTubosCaja(aplicacion);
    const ZCListaCampoFormula completa = {par("F0", "A"), par("F2", "C")};
    QCOMPARE(GetFormulasResolucionCamposEnDestinoTuboFicha(tubo), completa);
    QVERIFY(!aplicacion->IsModified());

    // With the fields already there, loading alone must give the complete list, without a call to
    // CompletaTubosCaja.
    ZCMapObjeto otro(nullptr, moTuboFicha);
    QVERIFY(LeeVersion(otro, 0, viejos));
    QCOMPARE(GetFormulasResolucionCamposEnDestinoTuboFicha(&otro), completa);
    GetEstibador()->CerrarAllCajas();
}

QTEST_GUILESS_MAIN(TestVersiones)
#include "tst_versiones.moc"
