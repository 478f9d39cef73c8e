/*
 * Fills in the choices for a new table, has DatosTabla::Crea make it in the data project of the
 * sample solution, and compares its fields and indexes as short strings. The sample is made once
 * in initTestCase and shared, so a test deletes what it has made before the next one runs. Crea
 * returns the table and puts the complex indexes into a list of the caller's, and both have to be
 * deleted. Links that follow later need a turn of the event loop before the errors of the solution
 * are compared with those it had at the start.
 */
#include "basegui/app/ZCApplication.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Indice.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "devgui/wizards/table/DatosTabla.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/devgui/wizards/ObjetosDeCaja.h"

#include <QRegularExpression>
#include <QTest>

/// What comes of the choices of the wizard for new tables.
class tst_crear_tabla : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void eachKindGetsItsFieldsAndIndexes_data();
    void eachKindGetsItsFieldsAndIndexes();
    void nothingTickedGivesTheKeyAlone();
    void takenNamesGetANumber();
    void aMasterIsLinkedOnce();
    void withoutItsParentNothingIsMade();

private:
    static DatosTabla Todo(int clase);
    static QString Partes(const ZCMapObjeto* indice);
    static QString Campos(const ZCMapObjeto* tabla);
    static QString Indices(const ZCMapObjeto* tabla);

    // Declared ahead of the solution, so that it is destroyed after it.
    std::unique_ptr<ZCApplication> m_aplicacion;
    Solucion m_solucion{};
    QStringList m_errores; ///< of the sample itself
};

void tst_crear_tabla::initTestCase()
{
    // Fixed before anything is made, so that the locale of the machine plays no part.
    QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));
    m_aplicacion = std::make_unique<ZCApplication>(QStringLiteral("prueba"));
    m_solucion = CreaSolucion();
    // The errors that the sample has anyway are kept: the tests ask for the same ones afterwards,
    // not for none.
    m_errores = ErroresSolucion(m_solucion);
}

/// Everything that the wizard offers, as it proposes it.
DatosTabla tst_crear_tabla::Todo(int clase)
{
    // Indexed by the class, which must lie between 0 and 4: a master gets a key of length 3
    // (ID:6/3 below), a sub-master 2, a tree 4. History and extension have 0, since a history gets
    // no ID and the length in an extension is not compared.
    static const int longitudes[] = {3, 2, 4, 0, 0};
    DatosTabla datos;
    datos.clase = clase;
    datos.plural = Textos("Máquinas de café");
    datos.singular = Textos("Máquina de café");
    datos.nombresCodigo = datos.nombresIndiceCodigo = Textos("Código");
    datos.numeracion = clase != DatosTabla::claseArbol;
    datos.longitudClave = longitudes[clase];
    datos.nombresNombre = Textos("Nombre");
    // The first value is the tick, crear, which nothingTickedGivesTheKeyAlone takes away again.
    datos.alfabetico = {true, Textos("Alfabético")};
    datos.palabras = {true, Textos("Palabras")};
    datos.trozos = {true, Textos("Trozos de palabras")};
    datos.fecha = datos.indiceFecha = datos.observaciones = datos.foto = datos.telefono = datos.indiceTelefono = true;
    return datos;
}

QString tst_crear_tabla::Partes(const ZCMapObjeto* indice)
{
    QStringList partes;
    for (int i = 0; i < indice->GetNumeroObjetos(moParteIndice); ++i)
        partes << indice->GetObjetoEn(moParteIndice, i)->GetIdentificador().GetTexto();
    return partes.join('+');
}

QString tst_crear_tabla::Campos(const ZCMapObjeto* tabla)
{
    // One word for each field, as identifier:type/length, so ID:6/3 is the field ID of type 6 with
    // length 3. The words keep the order of the table, so a field in the wrong place fails as
    // well.
    QStringList campos;
    for (int i = 0; i < NumeroCampos(tabla); ++i) {
        const ZCMapObjeto* campo = GetCampo(tabla, i);
        campos << QStringLiteral("%1:%2/%3")
                      .arg(campo->GetIdentificador().GetTexto())
                      .arg(GetTipoCampo(campo))
                      .arg(GetLongitudCampo(campo));
    }
    return campos.join(' ');
}

QString tst_crear_tabla::Indices(const ZCMapObjeto* tabla)
{
    // Identifier, type and parts: ID:0(CLIENTES+ID) is an index of type 0 over two fields, in that
    // order.
    QStringList indices;
    for (int i = 0; i < NumeroIndices(tabla); ++i) {
        const ZCMapObjeto* indice = GetIndice(tabla, i);
        indices << QStringLiteral("%1:%2(%3)")
                       .arg(indice->GetIdentificador().GetTexto())
                       .arg(GetTipoIndice(indice))
                       .arg(Partes(indice));
    }
    return indices.join(' ');
}

void tst_crear_tabla::eachKindGetsItsFieldsAndIndexes_data()
{
    QTest::addColumn<int>("clase");
    QTest::addColumn<QByteArray>("padre");
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QString>("campos");
    QTest::addColumn<QString>("indices");
    QTest::addColumn<QString>("otros");
    // The %1 is never filled in: these lengths are cut from both sides before they are compared,
    // and the pattern takes the percent sign along. The leading space lets the text follow the key
    // and the name; where nothing stands before it, it is trimmed.
    const QString comunes = " FECHA:7/3 OBSERVACIONES:11/%1 FOTO:11/%1 TELEFONO:4/20 FAMILIAS:";
    const QString nombre = " NAME:3(NAME) WORDS:1(NAME) PARTS:4(NAME)";
    const QString suyos = " FECHA:3(FECHA) TELEFONO:3(TELEFONO) FAMILIAS:3(FAMILIAS)";
    QTest::newRow("master") << 0 << QByteArray() << int(ttMaestro) << "ID:6/3 NAME:1/35" + comunes
                            << "ID:0(ID)" + nombre + suyos << "";
    // The link to the parent comes first, both as a field and as a part of the key.
    QTest::newRow("sub-master") << 1 << QByteArray("CLIENTES") << int(ttSubMaestro)
                                << "CLIENTES:6/ ID:6/2 NAME:1/35" + comunes << "ID:0(CLIENTES+ID)" + nombre + suyos
                                << "";
    QTest::newRow("tree") << 2 << QByteArray() << int(ttClaveArbolada) << "ID:3/4 NAME:1/35" + comunes
                          << "ID:0(ID)" + nombre + suyos << "";
    QTest::newRow("history") << 3 << QByteArray() << int(ttHistorico) << comunes.trimmed() << suyos.trimmed() << "";
    // An extension has no NAME of its own. Its three indexes over the name are therefore complex
    // ones, handed back apart from the table, with the identifier of the table in front of theirs.
    QTest::newRow("extension") << 4 << QByteArray("CLIENTES") << int(ttExtension) << "ID:6/" + comunes
                               << "ID:0(ID)" + suyos
                               << "MAQUINAS_DE_CAFE_NAME:3 MAQUINAS_DE_CAFE_WORDS:1 MAQUINAS_DE_CAFE_PARTS:4";
}

void tst_crear_tabla::eachKindGetsItsFieldsAndIndexes()
{
    QFETCH(int, clase);
    QFETCH(QByteArray, padre);
    QFETCH(int, tipo);
    QFETCH(QString, campos);
    QFETCH(QString, indices);
    QFETCH(QString, otros);
    DatosTabla datos = Todo(clase);
    if (!padre.isEmpty())
        datos.padre = Ref(m_solucion.datos, moTabla, padre.constData());
    // From this one master come the field FAMILIAS and its index, at the end of the expected
    // texts.
    datos.maestras = {Ref(m_solucion.datos, moTabla, "FAMILIAS")};
    QList<ZCMapObjeto*> creados;
    ZCMapObjeto* tabla = datos.Crea(m_solucion.datos, creados);
    QVERIFY(tabla);
    QCOMPARE(int(GetTipoTabla(tabla)), tipo);
    QCOMPARE(tabla->GetIdentificador().GetTexto(), QStringLiteral("MAQUINAS_DE_CAFE"));

    // Lengths that follow from other tables are left out.
    const auto sinLongitud = [](QString texto) {
        // The type goes too: OBSERVACIONES:11/%1 and OBSERVACIONES:11/500 both become
        // OBSERVACIONES, so for these four names only presence and place are compared.
        return texto.replace(QRegularExpression("(CLIENTES|FAMILIAS|OBSERVACIONES|FOTO):(\\d*)/?[\\d%]*"), "\\1");
    };
    const QString hechos = sinLongitud(Campos(tabla));
    // For an extension the first field is left out on both sides, as section(' ', 1) begins with
    // the second word.
    QCOMPARE(clase == 4 ? hechos.section(' ', 1) : hechos,
             clase == 4 ? sinLongitud(campos).section(' ', 1) : sinLongitud(campos));
    QCOMPARE(Indices(tabla), indices);
    QStringList complejos;
    for (const ZCMapObjeto* indice : creados) {
        complejos
            << QStringLiteral("%1:%2").arg(indice->GetIdentificador().GetTexto()).arg(GetTipoIndiceComplejo(indice));
        // The first part must lead to a real field, which for an extension lies in another table.
        QVERIFY(GetMapCampoParteIndiceComplejo(GetParteIndiceComplejo(indice, 0)));
    }
    QCOMPARE(complejos.join(' '), otros);
    // With the numbering on, the key of these two kinds is filled in with the next number.
    if (clase == 0 || clase == 1)
        QCOMPARE(int(GetModoGenerarClave(GetCampoCodigo(tabla))), int(gclSiguiente));

    QCoreApplication::processEvents(); // the plural links follow
    QCOMPARE(ErroresSolucion(m_solucion), m_errores);
    // The complex indexes are deleted one by one, before their table. The next row makes a table
    // of the same name and expects no number behind its identifier, so nothing may be left over.
    for (ZCMapObjeto* indice : qAsConst(creados))
        QVERIFY(m_solucion.datos->DeleteObjeto(indice));
    QVERIFY(m_solucion.datos->DeleteObjeto(tabla));
    QCoreApplication::processEvents();
}

void tst_crear_tabla::nothingTickedGivesTheKeyAlone()
{
    DatosTabla datos = Todo(DatosTabla::claseMaestro);
    datos.alfabetico.crear = datos.palabras.crear = datos.trozos.crear = false;
    datos.fecha = datos.observaciones = datos.foto = datos.telefono = false; // their indexes stay ticked
    QList<ZCMapObjeto*> otros;
    ZCMapObjeto* tabla = datos.Crea(m_solucion.datos, otros);
    // ID and NAME remain with all these ticks taken away. The ticks for the indexes of the date
    // and the telephone do nothing without their fields.
    QCOMPARE(Campos(tabla), QStringLiteral("ID:6/3 NAME:1/35"));
    QCOMPARE(Indices(tabla), QStringLiteral("ID:0(ID)"));
    m_solucion.datos->DeleteObjeto(tabla);
}

/// A link to the lines of an invoice brings the one to the invoice along.
void tst_crear_tabla::aMasterIsLinkedOnce()
{
    const auto nombres = [](const ZCMapObjeto* tabla) {
        QStringList suyos;
        for (int i = 0; i < NumeroCampos(tabla); ++i)
            suyos << GetCampo(tabla, i)->GetNombre();
        return suyos.join(", ");
    };
    const ZCMapObjeto* facturas = Busca(m_solucion.datos, moTabla, "FACTURAS");
    const ZCMapObjeto* lineas = Busca(m_solucion.datos, moTabla, "LINEAS");
    DatosTabla datos;
    datos.clase = DatosTabla::claseHistorico;
    datos.plural = datos.singular = Textos("Devoluciones");
    // Both are asked for, and the link to the line would bring Factura as well; still it must
    // appear only once.
    datos.maestras = {facturas->GetFullID(), lineas->GetFullID()};
    QList<ZCMapObjeto*> otros;
    ZCMapObjeto* tabla = datos.Crea(m_solucion.datos, otros);
    QCOMPARE(nombres(tabla), QStringLiteral("Factura, Línea de factura"));
    // A direct call adds Factura and the line again although both are there, and the name of the
    // second Factura tells through which table it comes. With -1 they stand at the end.
    CrearCampoPuntero(tabla, lineas, -1); // by hand: one more
    QCOMPARE(nombres(tabla), QStringLiteral("Factura, Línea de factura, Factura (Línea de factura), Línea de factura"));
    m_solucion.datos->DeleteObjeto(tabla);
    // An extension has the code of the line.
    DatosTabla extension;
    extension.clase = DatosTabla::claseExtension;
    extension.plural = extension.singular = Textos("Garantía");
    extension.padre = lineas->GetFullID();
    ZCMapObjeto* garantias = extension.Crea(m_solucion.datos, otros);
    // The extension takes the place of the line, so the masters are now the invoice and the
    // guarantee. Factura comes along with the extension too, and again only once.
    datos.maestras.last() = garantias->GetFullID();
    tabla = datos.Crea(m_solucion.datos, otros);
    QCOMPARE(nombres(tabla), QStringLiteral("Factura, Garantía"));
    // The table that links to the extension goes before the extension itself.
    m_solucion.datos->DeleteObjeto(tabla);
    m_solucion.datos->DeleteObjeto(garantias);
    QCoreApplication::processEvents();
}

void tst_crear_tabla::takenNamesGetANumber()
{
    DatosTabla datos = Todo(DatosTabla::claseExtension);
    // This plural would give the identifier CLIENTES, which the parent has already. The table
    // becomes CLIENTES1, and its complex indexes follow with CLIENTES1_NAME.
    datos.plural = Textos("Clientes");
    datos.padre = Ref(m_solucion.datos, moTabla, "CLIENTES");
    QList<ZCMapObjeto*> otros;
    ZCMapObjeto* tabla = datos.Crea(m_solucion.datos, otros);
    QCOMPARE(tabla->GetIdentificador().GetTexto(), QStringLiteral("CLIENTES1"));
    QCOMPARE(otros.value(0)->GetIdentificador().GetTexto(), QStringLiteral("CLIENTES1_NAME"));

    // An extension of the extension finds the name one step further.
    DatosTabla segunda = Todo(DatosTabla::claseExtension);
    // NAME belongs to CLIENTES, two steps up: from MAQUINAS_DE_CAFE to CLIENTES1, and from there
    // to CLIENTES.
    segunda.padre = tabla->GetFullID();
    QList<ZCMapObjeto*> masOtros;
    ZCMapObjeto* extension = segunda.Crea(m_solucion.datos, masOtros);
    for (const ZCMapObjeto* indice : qAsConst(masOtros))
        QVERIFY(GetMapCampoParteIndiceComplejo(GetParteIndiceComplejo(indice, 0)));
    QCoreApplication::processEvents();
    QCOMPARE(ErroresSolucion(m_solucion), m_errores);
    // In the reverse order of their making, so that the second extension is gone before the table
    // it extends.
    for (ZCMapObjeto* objeto : masOtros + QList<ZCMapObjeto*>{extension} + otros + QList<ZCMapObjeto*>{tabla})
        m_solucion.datos->DeleteObjeto(objeto);
}

void tst_crear_tabla::withoutItsParentNothingIsMade()
{
    // The objects of the project as bytes: if they are equal at the end, the failed attempts have
    // left nothing half made.
    const QByteArray antes = ObjetosDeCaja(m_solucion.datos);
    for (int clase : {DatosTabla::claseSubmaestro, DatosTabla::claseExtension}) {
        DatosTabla datos = Todo(clase);
        // The reference is not empty, but it names a table that must not be found.
        datos.padre.SetID("ribera.zcd@HUBO");
        QList<ZCMapObjeto*> otros;
        QVERIFY(!datos.Crea(m_solucion.datos, otros));
        QVERIFY(otros.isEmpty());
    }
    QVERIFY(ObjetosDeCaja(m_solucion.datos) == antes);
}

QTEST_MAIN(tst_crear_tabla)
#include "tst_crear_tabla.moc"
