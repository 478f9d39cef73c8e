/*
 * Builds tables and a form with the same code as the wizards, and checks that a linked record can
 * be chosen in them by typing alone. PonTablas() makes the kinds of table with and without an
 * alphabetical order, each with a history table that links to it, and Llena() gives the linked
 * ones two or three records. For each of them the test generates a form on the history table,
 * types what identifies the last record, and compares the result with a record filled directly
 * from it. Tablas() has to name exactly what PonTablas() creates, as both filling and testing go
 * by that list.
 */
#include "clientgui/forms/lookup/ZEditorMaestro.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Tabla.h"
#include "devgui/wizards/form/ZCNuevoFormularioWizard.h"
#include "devgui/wizards/table/DatosTabla.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/clientgui/forms/BancoFormularios.h"

using Generador = ZCNuevoFormularioWizard;

/// Who makes tables and forms by the wizards alone can choose somebody wherever they link to each other.
class tst_enlaces_generados : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void alguienSeElige_data();
    void alguienSeElige();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    static ZCMapObjeto* Crea(const Solucion&, int clase, const QString& nombre, bool ordenada,
                             const QList<ZCMapObjeto*>& padre, const QList<ZCMapObjeto*>& maestras = {});
    static void PonTablas(const Solucion&);
    static QByteArrayList Tablas();
    void Llena(const char* tabla);
};

// Fills in the data that the table wizard would collect and lets it create the table. Without
// order the name gets a suffix, so "Socios" becomes "Socios sin orden", and Tablas() looks for
// SOCIOS_SIN_ORDEN.
ZCMapObjeto* tst_enlaces_generados::Crea(const Solucion& solucion, int clase, const QString& nombre, bool ordenada,
                                         const QList<ZCMapObjeto*>& padre, const QList<ZCMapObjeto*>& maestras)
{
    DatosTabla datos;
    datos.clase = clase;
    datos.plural = datos.singular = ZCStringsMapIdiomas(nombre + (ordenada ? "" : " sin orden"));
    datos.nombresCodigo = datos.nombresIndiceCodigo = Textos("Código");
    datos.nombresNombre = Textos("Nombre");
    datos.longitudClave = 2;
    datos.alfabetico = {ordenada, Textos("Alfabético")};
    // The list stands for an optional parent: it is empty or has one entry. Of several, the last
    // would win.
    for (const ZCMapObjeto* uno : padre)
        datos.padre = uno->GetFullID();
    for (const ZCMapObjeto* maestra : maestras)
        datos.maestras.append(maestra->GetFullID());
    QList<ZCMapObjeto*> otros;
    return datos.Crea(solucion.datos, otros);
}

/// Each with one that links to it.
void tst_enlaces_generados::PonTablas(const Solucion& solucion)
{
    for (const bool ordenada : {true, false}) {
        const auto crea = [&](int clase, const char* nombre, const QList<ZCMapObjeto*>& padre) {
            ZCMapObjeto* tabla = Crea(solucion, clase, QString::fromUtf8(nombre), ordenada, padre);
            // The "A " in front becomes the "A_" by which alguienSeElige() finds this table. It
            // has no parent and just one master, the table created above.
            Crea(solucion, DatosTabla::claseHistorico, "A " + QString::fromUtf8(nombre), ordenada, {}, {tabla});
            return tabla;
        };
        ZCMapObjeto* socios = crea(DatosTabla::claseMaestro, "Socios", {});
        ZCMapObjeto* sedes = crea(DatosTabla::claseSubmaestro, "Sedes", {socios});
        crea(DatosTabla::claseArbol, "Cuentas", {});
        crea(DatosTabla::claseExtension, "Directivos", {socios});
        crea(DatosTabla::claseExtension, "Almacenes", {sedes});
    }
}

void tst_enlaces_generados::Llena(const char* tabla)
{
    // The name "Uno" and the code 1 come back under parent 2, so neither is enough to identify a
    // record where there is a parent.
    const struct
    {
        const char *padre, *codigo, *nombre;
    } fichas[] = {{"1", "1", "Uno"}, {"1", "2", "Dos"}, {"2", "1", "Uno"}};
    for (const auto& una : fichas) {
        Ficha ficha = m_otro->Nueva(tabla);
        const ZCDisenoTabla& diseno = ficha.GetRegistro().GetDiseno();
        const QVector<int>& padres = diseno.GetPadresCodigo();
        for (const int padre : padres)
            ficha.Pon(diseno.GetCampo(padre).id.GetID().constData(), una.padre);
        // Without a parent the third record would repeat code 1 of the first, so such tables get
        // two records and the others three.
        if (padres.isEmpty() && *una.padre != '1')
            continue;
        ficha.Pon("ID", una.codigo);
        if (diseno.GetCampoNombre() >= 0)
            ficha.Pon("NAME", una.nombre);
        m_otro->Agrega(ficha);
    }
    m_otro->Confirma();
}

QByteArrayList tst_enlaces_generados::Tablas()
{
    QByteArrayList tablas;
    for (const char* orden : {"", "_SIN_ORDEN"})
        for (const char* tabla : {"SOCIOS", "SEDES", "CUENTAS", "DIRECTIVOS", "ALMACENES"})
            tablas << tabla + QByteArray(orden);
    return tablas;
}

void tst_enlaces_generados::initTestCase()
{
    const QString motivo = Arranca(this, &PonTablas);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    GetEstibador()->GetCaja("ribera.zca")->SetBloqueada(true);
    for (const QByteArray& tabla : Tablas())
        Llena(tabla.constData());
}

void tst_enlaces_generados::alguienSeElige_data()
{
    QTest::addColumn<QByteArray>("tabla");
    for (const QByteArray& tabla : Tablas())
        QTest::newRow(tabla.constData()) << tabla;
}

/// The last one, by whatever the form asks for.
void tst_enlaces_generados::alguienSeElige()
{
    QFETCH(QByteArray, tabla);
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    const ZCMapObjeto* detalle = Busca(caja, moTabla, ("A_" + tabla).constData());

    QList<Generador::tagInfoBloqueCampoControl> campos;
    for (const ZCMapObjeto* campo : GetSubObjetos(detalle, moCampo)) {
        const QByteArray id = '#' + campo->GetIdentificador().GetID();
        campos.append({campo, id, Generador::GetDefaultPlantillaCampo(campo, id)});
    }
    // Each row asks for the same identifier, ELIGE. The form is therefore opened below by the
    // identifier that the new object really has.
    const ZCMapObjeto* formulario = Generador::mapwizard_CreateFormulario(
        ZCIdentificadorPrimario("ELIGE"), caja, Textos("Elige"), detalle->GetFullID(), 1, true, 0, {{0, false, campos}},
        ahIzquierda, avArriba, {{cmdAceptar, "Aceptar"}, {cmdCancelar, "Cancelar"}});

    const std::unique_ptr<ZCClientFicha> elegida = m_cliente->NuevaFicha(tabla.constData());
    zdir n = 1;
    // Looks for the last record by reading on until it fails: with three records, 4 cannot be read
    // and n stays at 3. The failed read makes it necessary to read n again afterwards.
    while (elegida->Leer(n + 1))
        ++n;
    QVERIFY(n > 1 && elegida->Leer(n));
    const std::unique_ptr<ZCClientFicha> quiere =
        m_cliente->NuevaFicha(detalle->GetIdentificador().GetID().constData());
    QVERIFY(quiere->InducirMaestro(elegida.get()));

    m_mensajes.clear();
    const auto dialogo = Abre(formulario->GetIdentificador().GetID().constData(), ("A_" + tabla).constData(), 0);
    QVERIFY(dialogo);
    for (const ControlDeFormulario& control : m_formulario->GetControles()) {
        auto* editor = qobject_cast<ZEditorMaestro*>(control.widget);
        if (!editor || editor->isReadOnly())
            continue;
        ZCDato texto;
        // The content without its leading '#' is the path of the field, which gives the text to
        // type from the expected record.
        QVERIFY(quiere->GetCampo(GetContenidoControl(control.objeto).GetTextoCompacto().mid(1), texto));
        editor->setFocus();
        QTest::keyClick(editor, Qt::Key_A, Qt::ControlModifier);
        QTest::keyClicks(editor, texto.GetTexto());
        QTest::keyClick(editor, Qt::Key_Tab);
        QVERIFY2(editor->GetMotivo().isEmpty(), qPrintable(texto.GetTexto() + ": " + editor->GetMotivo()));
    }
    Foto(dialogo.get(), tabla);
    m_formulario->ControlesToFicha();
    // Compares the whole buffers, so that parts of the key that no control shows count as well.
    // ControlesToFicha() has to come first, or the last entries might be missing.
    QCOMPARE(m_formulario->GetFicha()->GetRegistro()->GetBuffer().toHex(), quiere->GetRegistro()->GetBuffer().toHex());
    QCOMPARE(m_mensajes, QStringList());
    // There is no cleanup() in this class, so the edits are dropped here, before the dialog goes
    // at the end of the function.
    m_formulario->DescartaCambios();
}

QTEST_MAIN(tst_enlaces_generados)
#include "tst_enlaces_generados.moc"
