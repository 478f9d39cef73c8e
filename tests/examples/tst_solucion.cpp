/*
 * Checks the sample solution by itself, without a server: its errors, the projects its scripts
 * name, the room in its fields and the places of its controls. The tests run in the order of their
 * declaration and share m_solucion. Saving and loading closes the boxes and puts the loaded ones
 * in their place, so the forms, which come after it, are checked on what was read back.
 */
#include "core/kinds/Campo.h"
#include "core/kinds/Control.h"
#include "core/kinds/Formulario.h"
#include "core/model/ZCMapCaja.h"
#include "core/records/Parecido.h"
#include "core/script/ScriptDeObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include <QtTest>

class tst_solucion : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase() { m_solucion = CreaSolucion(); }
    void esValida();
    void susScriptsSeCopian();
    void cabenClientesDeFuera();
    void seGuardaYSeLee();
    void formularios_data();
    void formularios();
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }

private:
    Solucion m_solucion{};
};

void tst_solucion::esValida() { QCOMPARE(ErroresSolucion(m_solucion).join('\n'), QString()); }

/// A copy in another project works with what that one has: no script has its own in front of a table or process.
void tst_solucion::susScriptsSeCopian()
{
    const QStringList deDatos = GetScriptsQueDicen({"ribera.zcd/"});
    // Scripts may name the data project, and emite.js does so exactly once in this list; that also
    // shows that the search finds something.
    QVERIFY(deDatos.filter("/emite.js").size() == 1);
    // None of the places found lies in the data box itself, so its own scripts do not name their
    // project.
    QCOMPARE(deDatos.filter(m_solucion.datos->GetNombre()), QStringList());
    // Nobody names the application project, neither its own scripts nor those of the data.
    QCOMPARE(GetScriptsQueDicen({"ribera.zca/"}), QStringList());
}

/// With the letters of their names and streets, their postal codes and tax numbers.
void tst_solucion::cabenClientesDeFuera()
{
    const struct
    {
        const char *tabla, *campo, *texto;
    } casos[] = {{"CLIENTES", "NAME", "João Łukasz & Şahin"},
                 {"CLIENTES", "DIRECCION", "Avinguda del Paral·lel, #4"},
                 {"CLIENTES", "CP", "12345-6789"},
                 {"CLIENTES", "POBLACION", "São Brás de Alportel"},
                 {"CLIENTES", "NIF", "NL123456789B01"},
                 {"FACTURAS", "NOMBRE", "João Łukasz & Şahin"},
                 {"FACTURAS", "NIF", "NL123456789B01"},
                 {"FACTURAS", "DIRECCION", "Avinguda del Paral·lel, #4"}};
    for (const auto& caso : casos) {
        const ZCMapObjeto* campo = Busca(m_solucion.datos, moTabla, caso.tabla)->GetObjeto(moCampo, Id(caso.campo));
        // For a type of field without an alphabet of its own this is empty, and then any letter
        // will do; calling it unasked would throw.
        const auto admite = LetrasDelAlfabeto(GetTipoCampo(campo));
        const QString texto = QString::fromUtf8(caso.texto);
        // Both sides count characters and not bytes of UTF-8: João takes 4 here, though it is 5
        // bytes in this source.
        QVERIFY2(texto.size() <= GetLongitudCampoEnMemoria(campo), caso.texto);
        QVERIFY2(!admite || std::all_of(texto.cbegin(), texto.cend(), admite), caso.texto);
    }
}

void tst_solucion::formularios_data()
{
    QTest::addColumn<ZCIdentificadorPrimario>("id");
    QList<ZCIdentificadorPrimario> ids;
    m_solucion.aplicacion->GetIDObjetos(moFormulario, ids);
    // One row for each form, so a new form is checked without a change here. The row copies its
    // name, so the temporary identifier may go.
    for (const ZCIdentificadorPrimario& id : qAsConst(ids))
        QTest::newRow(id.GetID().constData()) << id;
}

/// Every control lies on the form, and none on another, but for what is in a layout, and buttons that take turns.
void tst_solucion::formularios()
{
    QFETCH(ZCIdentificadorPrimario, id);
    const ZCMapObjeto* formulario = m_solucion.aplicacion->GetObjeto(moFormulario, id);
    const QRect todo(0, 0, GetAnchoFormulario(formulario), GetAltoFormulario(formulario));
    for (int i = 0; i < NumeroControles(formulario); ++i) {
        const ZCMapObjeto* control = GetControl(formulario, i);
        const QByteArray cual = control->GetIdentificador().GetID();
        // The whole rectangle has to lie within the form; touching its border from inside is
        // allowed.
        QVERIFY2(todo.contains(GetRectControl(control)), cual.constData());
        // Only the controls before this one are compared, so each pair is met once and no control
        // meets itself.
        for (int j = 0; j < i; ++j) {
            const ZCMapObjeto* otro = GetControl(formulario, j);
            // Both need a condition. A control that is always visible may not share its place with
            // one that comes and goes.
            const bool seTurnan =
                !GetCondicionVisibleControl(control).isEmpty() && !GetCondicionVisibleControl(otro).isEmpty();
            const QRect uno = GetRectControl(control), dos = GetRectControl(otro);
            // Either of the two may be the layout, as their order says nothing about which holds
            // the other. It must contain the control entirely: one that sticks out still counts as
            // an overlap.
            const bool enLayout = (GetTipoControl(control) == ctLayout && uno.contains(dos)) ||
                                  (GetTipoControl(otro) == ctLayout && dos.contains(uno));
            // Neighbours may touch: a control at x 0 with width 10 ends at pixel 9, and the next
            // one may begin at 10.
            QVERIFY2(seTurnan || enLayout || !uno.intersects(dos), cual.constData());
        }
    }
}

/// What comes back from the streams is the same solution, without an error.
void tst_solucion::seGuardaYSeLee()
{
    // Both boxes are turned into bytes before any is closed, because closing them leaves the
    // pointers in m_solucion without an object until the loaded boxes take their place.
    const QByteArray datos = DatosDeCaja(m_solucion.datos);
    const QByteArray aplicacion = DatosDeCaja(m_solucion.aplicacion);
    GetEstibador()->CerrarAllCajas();
    m_solucion.datos = GetEstibador()->LoadCajaFromData(datos);
    m_solucion.aplicacion = GetEstibador()->LoadCajaFromData(aplicacion);
    // A box that cannot be read shows here, before the check for errors uses it.
    QVERIFY(m_solucion.datos && m_solucion.aplicacion);
    GetEstibador()->ReinitHistoricos();
    QCOMPARE(ErroresSolucion(m_solucion).join('\n'), QString());
}

QTEST_GUILESS_MAIN(tst_solucion)
#include "tst_solucion.moc"
