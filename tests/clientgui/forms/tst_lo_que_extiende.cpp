/*
 * Tries forms that show further records beside their own: an extension that shares its code, such
 * as the insurance of a vehicle or the guarantee of a repair, or a record behind a link, such as a
 * workshop. The helpers build forms, pages and permissions in the box m_caja and store the
 * starting records through m_otro, which also plays the colleague and reads the results. A test
 * then opens a form, types, saves or deletes, and checks what is stored, what is shown and which
 * messages came. Forms and records stay until the end, so tests use ids and codes of their own,
 * and a few build on what an earlier one left.
 */
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Subcontrol.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"
#include "tests/core/values/Semillas.h"

#include <QStackedWidget>
#include <QTabWidget>

// Lets Paso be the type of a column of test data, which unaNuevaEsDeQuienDiceSuLista() fetches.
Q_DECLARE_METATYPE(Paso)

/// What a form shows beside its record is of that record and of nobody else, and what can be typed there is stored.
/// Vehicles may have an insurance, their repairs a guarantee.
class tst_lo_que_extiende : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    // Messages and questions are counted per test and per row, so both lists begin empty. Records
    // and forms are not reset.
    void init() { m_mensajes.clear(), m_preguntas.clear(); }

    void loQueSePuedeTeclearSeGuarda_data();
    void loQueSePuedeTeclearSeGuarda();
    void unaPaginaDetrasDeOtraNoSeAlcanza();
    void loQueNadieEscribeNoSeGuarda();
    void unEnlaceVacioTampoco();
    void laDeUnSubmaestroTieneSuCodigoEntero_data();
    void laDeUnSubmaestroTieneSuCodigoEntero();
    void laQueOtroBorraSeDiceUnaVez_data();
    void laQueOtroBorraSeDiceUnaVez();
    void seVaConSuFicha_data();
    void seVaConSuFicha();
    void unaNuevaEsDeQuienDiceSuLista_data();
    void unaNuevaEsDeQuienDiceSuLista();
    void unProcesoDejaLoTecleado();
    void loRechazadoNoQuedaAMedias();
    void seEliminaLoQueSePregunta_data();
    void seEliminaLoQueSePregunta();
    void suTallerSeVaSiSobra();
    void loQueCuelgaDeUnaExtensionLaCrea_data();
    void loQueCuelgaDeUnaExtensionLaCrea();
    void laQueYaHayTieneSuPagina();
    void unMaestroAbiertoCambiaElEnlace_data();
    void unMaestroAbiertoCambiaElEnlace();
    void unMaestroNuevoSabeDeQuienEs();
    void dosVecesLaMismaFicha();
    void quienDejaDeSerSuPropioEnlace();
    void loDeDetrasEsDeSuFicha();
    void laPaginaVaConLoGuardado();
    void seGuardaLoQueSeVe_data();
    void seGuardaLoQueSeVe();

    // Has parameters, so Qt Test does not run it as a test.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    static void PonTablas(const Solucion& solucion);
    ZCMapObjeto* Formulario(const QByteArray& id, const char* tabla);
    static ZCMapObjeto* Pon(ZCMapObjeto* formulario, EMITipoControl, const char* id, const char* contenido,
                            const QRect& lugar);
    /// A form with a name and one page, on an extension table or, with `flags`, on a record-extension.
    void CreaConPagina(const QByteArray& id, const char* tabla, const char* extension, EMITipoControl contenedor,
                       int flags);
    zdir Vehiculo(const QString& codigo, bool conSeguro = false, const QString& taller = {});
    /// A record behind a link, with which all of that may be done.
    static ZCMapObjeto* Extiende(ZCMapObjeto* formulario, const char* id, const char* campo, int flags);
    /// With a record of another table.
    ZCMapObjeto* Pagina(ZCMapObjeto* formulario, const char* id, const ZCMapObjeto* extension,
                        const std::vector<const char*>& campos);
    QString Taller(const char* nombre);
    QString Compania(const QString& codigo) const;

    ZCMapCaja* m_caja = nullptr;
};

void tst_lo_que_extiende::PonTablas(const Solucion& solucion)
{
    Tabla talleres(solucion.datos, "TALLERES", "Talleres", "Taller");
    talleres.Codigo("Número", gclSiguiente, 4);
    talleres.Texto("NAME", "Nombre", 32);
    // The initial content makes even an untouched workshop differ from an empty record, which
    // matters where a form must not create one by itself.
    talleres.Texto("TIPO", "Tipo", 4).Inicial("\"A\"");
    talleres.Texto("TELEFONO", "Teléfono", 16);
    talleres.Numero("PLAZAS", "Plazas", 4);
    talleres.Indice("ID", "Número", tiClaveUnica, {"ID"});
    Tabla vehiculos(solucion.datos, "VEHICULOS", "Coches", "Coche");
    vehiculos.Codigo("Número", gclSiguiente, 4);
    vehiculos.Texto("NAME", "Nombre", 32);
    vehiculos.Texto("MATRICULA", "Matrícula", 8);
    vehiculos.Texto("NOTA", "Nota", 32);
    vehiculos.Enlace("TALLER", "Taller", "TALLERES");
    vehiculos.Enlace("PINTURA", "Pintura", "TALLERES");
    vehiculos.Indice("ID", "Número", tiClaveUnica, {"ID"});
    vehiculos.Indice("NAME", "Nombre", tiAceptaRepetidas, {"NAME"});
    // The plate is unique only where there is one: the condition keeps cars without a plate out of
    // the index, so Vehiculo() can store many of them. A second "TOMADA" is refused.
    vehiculos.Indice("MATRICULA", "Matrícula", tiClaveUnica, {"MATRICULA"}, "not(#MATRICULA:isEmpty())");
    vehiculos.Indice("TALLER", "Taller", tiAceptaRepetidas, {"TALLER"});
    // Two cars meet.
    Tabla golpes(solucion.datos, "GOLPES", "Golpes", "Golpe");
    golpes.Codigo("Número", gclSiguiente, 4);
    golpes.Enlace("QUIEN", "Quién", "VEHICULOS");
    golpes.Enlace("CONTRA", "Contra quién", "VEHICULOS");
    // Links a collision to another one of the same table, possibly to itself.
    golpes.Enlace("TRAS", "Tras otro", "GOLPES");
    golpes.Indice("ID", "Número", tiClaveUnica, {"ID"});
    golpes.Indice("CONTRA", "Contra quién", tiAceptaRepetidas, {"CONTRA"});
    // Each collision has two keys here, one for QUIEN and one for CONTRA. Who finds it through
    // this index cannot tell which of the two links led there.
    SetNumeroClavesIndice(golpes.Indice("AMBOS", "Los dos", tiMultiplesClaves, {"QUIEN", "CONTRA"}), 2);
    // Repairs belong to a vehicle, so their whole code is that of the vehicle plus their own
    // number; the number alone does not identify one.
    Tabla partes(solucion.datos, "PARTES", "Partes", "Parte", "VEHICULOS");
    partes.Codigo("Número", gclSiguiente, 4);
    partes.Texto("NAME", "Avería", 32);
    partes.Indice("ID", "Número", tiClaveUnica, {"ID"});
    Tabla seguros = Tabla::Extension(solucion.datos, "SEGUROS", "Seguros", "Seguro", "VEHICULOS");
    seguros.Texto("COMPANIA", "Compañía", 32);
    seguros.Simple("VENCE", "Vence", tcFecha).Inicial("today()+365");
    // Taken from the name of the vehicle: for "Furgón" the note begins as "R-Furgón". It is shown
    // before any insurance exists.
    seguros.Texto("NOTA", "Nota", 32).Inicial("\"R-\"+#ID.NAME");
    Tabla recibos(solucion.datos, "RECIBOS", "Recibos", "Recibo");
    recibos.Codigo("Número", gclSiguiente, 4);
    recibos.Enlace("SEGURO", "Seguro", "SEGUROS");
    recibos.Indice("ID", "Número", tiClaveUnica, {"ID"});
    recibos.Indice("SEGURO", "Seguro", tiAceptaRepetidas, {"SEGURO"});
    Tabla horas(solucion.datos, "HORAS", "Horas", "Hora");
    horas.Codigo("Número", gclSiguiente, 4);
    horas.Enlace("PARTE", "Parte", "PARTES");
    horas.Indice("ID", "Número", tiClaveUnica, {"ID"});
    // Extends a table whose code has two parts, so a guarantee needs both to find its repair.
    Tabla garantias = Tabla::Extension(solucion.datos, "GARANTIAS", "Garantías", "Garantía", "PARTES");
    garantias.Texto("COMPANIA", "Taller", 32);
}

void tst_lo_que_extiende::initTestCase()
{
    // The answer is lost when something written is taken back for the first time.
    const QString motivo = Arranca(this, &PonTablas, {"--fail", "R3e=antes*1"});
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
}

// Makes an empty form in m_caja for the given table; the id serves as its name, too. Nothing is
// opened yet, so the caller can go on adding controls.
ZCMapObjeto* tst_lo_que_extiende::Formulario(const QByteArray& id, const char* tabla)
{
    ZCMapObjeto* formulario =
        Nuevo(m_caja, moFormulario, id.constData(), id.constData(), Busca(m_caja, moTabla, tabla));
    SetAnchoFormulario(formulario, 600);
    SetAltoFormulario(formulario, 400);
    return formulario;
}

// `contenido` is a formula: "#NAME" shows a field, while a caption needs quotes of its own, as in
// "\"Guardar\"". Containers get an empty one. The id is what Pulsa(), Teclea() and Control() look
// for.
ZCMapObjeto* tst_lo_que_extiende::Pon(ZCMapObjeto* formulario, EMITipoControl tipo, const char* id,
                                      const char* contenido, const QRect& lugar)
{
    ZCMapObjeto* control = formulario->NewObjeto(moControl);
    SetTipoControl(control, tipo);
    control->SetIdentificadorOnly(Id(id), true);
    control->SetNombres(Textos(id));
    SetRectControl(control, lugar);
    SetContenidoControl(control, Formula(contenido));
    return control;
}

// Builds two forms: the page, with the id followed by P, and the one that is opened, which holds
// it in the container TABS. With negative `flags` the page is bound just by being a form on the
// extension table. From 0 on, a record-extension is made, and `flags` are its permissions to add
// and to modify.
void tst_lo_que_extiende::CreaConPagina(const QByteArray& id, const char* tabla, const char* extension,
                                        EMITipoControl contenedor, int flags)
{
    ZCMapObjeto* pagina = Formulario(id + 'P', extension);
    // A workshop has neither of these two fields, so its page stays empty until a test puts
    // something there.
    if (QByteArray(extension) != "TALLERES")
        Pon(pagina, ctEdicionAlfabetica, "COMPANIA", "#COMPANIA", {10, 10, 200, 24});
    if (QByteArray(extension) == "SEGUROS")
        Pon(pagina, ctEdicionAlfabetica, "NOTA", "#NOTA", {10, 40, 200, 24});
    ZCMapObjeto* formulario = Formulario(id, tabla);
    Pon(formulario, ctEdicionAlfabetica, "NOMBRE", "#NAME", {10, 10, 200, 24});
    SetComandoControl(Pon(formulario, ctBoton, "GUARDAR", "\"Guardar\"", {120, 350, 100, 28}), cmdAceptarSinCerrar);
    SetComandoControl(Pon(formulario, ctBoton, "ELIMINAR", "\"Eliminar\"", {230, 350, 100, 28}), cmdEliminar);
    ZCMapObjeto* ficha = nullptr;
    if (flags >= 0) {
        const ZCMapObjeto* base = Busca(m_caja, moTabla, tabla);
        const ZCIdentificadorRef suya = Ref(m_caja, moTabla, extension);
        // Searches for the field that links to the extension table and takes the first one found.
        // Two fields lead to TALLERES, TALLER and PINTURA, and `ficha` being set keeps the second
        // from making another extension.
        for (const ZCMapObjeto* campo : GetSubObjetos(base, moCampo)) {
            if (ficha || GetIDTablaEnlazada(campo) != suya)
                continue;
            ficha = formulario->NewObjeto(moFichaExtension);
            SetCampoPunteroFichaExtension(ficha, campo->GetIdentificador());
            SetFlagsAltaFichaExtension(ficha, flags);
            SetFlagsModificacionFichaExtension(ficha, flags);
        }
        // A failed check leaves this helper only; the calling test goes on, already marked as
        // failed.
        QVERIFY(ficha);
    }
    ZCMapObjeto* control = Pon(formulario, contenedor, "TABS", "", {10, 50, 400, 250});
    // A data view shows the page form directly, without a subcontrol. So its fields are at
    // TABS.COMPANIA, and those in the other containers at TABS.SUYA.COMPANIA.
    if (contenedor == ctVistaDeDatos) {
        SetIdObjetosControl(control, {Total(pagina)});
        if (ficha)
            SetIDFichaExtensionControl(control, ficha->GetIdentificador());
        return;
    }
    ZCMapObjeto* sub = Nuevo(control, moSubcontrol, "SUYA", "Suya");
    if (ficha)
        SetIDFichaExtensionSubcontrol(sub, ficha->GetIdentificador());
    SetFormularioSubcontrol(sub, pagina->GetFullID());
}

// Unlike in CreaConPagina(), the caller names the link and chooses the id, so one form can have
// several extensions, even two to the same table. The flags count for adding, modifying and
// deleting alike.
ZCMapObjeto* tst_lo_que_extiende::Extiende(ZCMapObjeto* formulario, const char* id, const char* campo, int flags)
{
    ZCMapObjeto* extension = formulario->NewObjeto(moFichaExtension);
    SetCampoPunteroFichaExtension(extension, Id(campo));
    extension->SetIdentificadorOnly(Id(id), true);
    SetFlagsAltaFichaExtension(extension, flags);
    SetFlagsModificacionFichaExtension(extension, flags);
    SetFlagsBajaFichaExtension(extension, flags);
    return extension;
}

// Makes a page on the table the extension leads to, with one editor per field, 30 pixels apart,
// and the button BORRA below them: two fields stand at 10 and 40, the button at 70. The page is
// shown at TABS.<id>, and its controls have the names of their fields.
ZCMapObjeto* tst_lo_que_extiende::Pagina(ZCMapObjeto* formulario, const char* id, const ZCMapObjeto* extension,
                                         const std::vector<const char*>& campos)
{
    const ZCMapObjeto* tabla = GetTablaFichaExtension(extension);
    ZCMapObjeto* pagina = Formulario(formulario->GetIdentificador().GetTexto().toLatin1() + '_' + id,
                                     tabla->GetIdentificador().GetTexto().toLatin1().constData());
    int y = 10;
    for (const char* campo : campos)
        Pon(pagina, ctEdicionAlfabetica, campo, ('#' + QByteArray(campo)).constData(), {10, y, 200, 24}), y += 30;
    SetComandoControl(Pon(pagina, ctBoton, "BORRA", "\"Eliminar\"", {10, y, 100, 28}), cmdEliminar);
    // The first page makes the tab control, and the next ones are added to it.
    ZCMapObjeto* tabs = formulario->GetObjeto(moControl, Id("TABS"));
    if (!tabs)
        tabs = Pon(formulario, ctSeparadorDeFormularios, "TABS", "", {10, 130, 400, 200});
    ZCMapObjeto* sub = Nuevo(tabs, moSubcontrol, id, id);
    SetIDFichaExtensionSubcontrol(sub, extension->GetIdentificador());
    SetFormularioSubcontrol(sub, pagina->GetFullID());
    return pagina;
}

QString tst_lo_que_extiende::Taller(const char* nombre)
{
    Ficha taller = m_otro->Nueva("TALLERES");
    m_otro->Agrega(taller.Pon("NAME", nombre));
    m_otro->Confirma();
    // The caller leaves the code to the table, so it is read only after the record has been added.
    return taller.Texto("ID");
}

// Gives the number of the record, for opening it, while `codigo` is what the tests search for. By
// default the car has neither an insurance nor a workshop.
zdir tst_lo_que_extiende::Vehiculo(const QString& codigo, bool conSeguro, const QString& taller)
{
    Ficha nuevo = m_otro->Nueva("VEHICULOS");
    m_otro->Agrega(nuevo.Pon("ID", codigo).Pon("NAME", "Furgón").Pon("TALLER", taller));
    if (conSeguro) {
        // The insurance gets the code of the car, which is what joins them. "Antes" is the text by
        // which the tests recognize that nothing was changed.
        Ficha seguro = m_otro->Nueva("SEGUROS");
        m_otro->Agrega(seguro.Pon("ID", codigo).Pon("COMPANIA", "Antes"));
    }
    m_otro->Confirma();
    return nuevo.GetRegistro().GetDir();
}

/// "-" without an insurance.
QString tst_lo_que_extiende::Compania(const QString& codigo) const
{
    // An insurance without a company gives an empty text, and that differs from "-": a test can
    // tell that the record was created although nothing was typed in it.
    const QList<Ficha> seguros = m_otro->Lee("SEGUROS", "ID", codigo);
    return seguros.isEmpty() ? QStringLiteral("-") : seguros.first().Texto("COMPANIA");
}

void tst_lo_que_extiende::loQueSePuedeTeclearSeGuarda_data()
{
    QTest::addColumn<int>("contenedor");
    QTest::addColumn<int>("flags"); ///< -1: a page on the extension table
    QTest::addColumn<bool>("existe");
    QTest::addColumn<bool>("escribe");
    const std::pair<const char*, EMITipoControl> contenedores[] = {{"pestañas", ctSeparadorDeFormularios},
                                                                   {"caja", ctCajaDeFormularios},
                                                                   {"pila", ctPilaDeFormularios},
                                                                   {"splitter", ctSplitter},
                                                                   {"vista", ctVistaDeDatos}};
    // Five containers, with and without an insurance, and four kinds of binding make 40 rows.
    // `escribe` is what should be possible: a page on the table needs an insurance, the permission
    // to add counts only where there is none, and that to modify only where there is one.
    for (const auto& [nombre, contenedor] : contenedores)
        for (const bool existe : {false, true}) {
            // Before C++20 a lambda cannot capture structured bindings, so n and c are copies made
            // in the capture list.
            const auto fila = [&, n = nombre, c = contenedor](const char* que, int flags, bool escribe) {
                QTest::addRow("%s, %s%s", n, que, existe ? "" : " que falta") << int(c) << flags << existe << escribe;
            };
            fila("tabla", -1, existe);
            fila("ficha sin permiso", 0, false);
            fila("ficha con permiso de alta", extAlta, !existe);
            fila("ficha con permiso de modificación", extModificacion, existe);
        }
}

void tst_lo_que_extiende::loQueSePuedeTeclearSeGuarda()
{
    QFETCH(int, contenedor);
    QFETCH(int, flags);
    QFETCH(bool, existe);
    QFETCH(bool, escribe);
    static int numero = 100;
    // The counter gives each row a vehicle and a form of its own, beginning with 101.
    const QString codigo = QString::number(++numero);
    const QByteArray id = "PAGINA" + codigo.toLatin1();
    CreaConPagina(id, "VEHICULOS", "SEGUROS", EMITipoControl(contenedor), flags);
    const auto dialogo = Abre(id.constData(), "VEHICULOS", Vehiculo(codigo, existe));
    QVERIFY(dialogo);
    const QString senda = contenedor == ctVistaDeDatos ? "TABS." : "TABS.SUYA.";
    auto* editor = qobject_cast<QLineEdit*>(m_formulario->GetControl(senda + "COMPANIA"));
    QVERIFY(editor);
    // Whoever goes from field to field with the keyboard types wherever it leads him.
    Control<QWidget>("NOMBRE")->setFocus();
    bool alcanzado = false;
    // Goes through the fields with Tab and types wherever the editor gets the focus, whether it
    // should be writable or not. Eight steps go past the few controls of this form.
    for (int i = 0; i < 8; ++i) {
        QTest::keyClick(qApp->focusWidget(), Qt::Key_Tab);
        alcanzado = alcanzado || qApp->focusWidget() == editor;
        if (qApp->focusWidget() == editor)
            QTest::keyClicks(editor, "Ahora");
    }
    // Where nothing can be written, the editor may still be reached, read-only for instance; what
    // counts then is that nothing is stored.
    if (escribe)
        QVERIFY(alcanzado);
    // The second way in, by mouse. The key goes to whichever widget has the focus after the click,
    // so it may land in another field if the editor does not take it.
    QTest::mouseClick(editor, Qt::LeftButton);
    QTest::keyClicks(qApp->focusWidget(), "!");
    Pulsa("GUARDAR");
    QCOMPARE(m_mensajes.join('|'), QString());
    const QString antes = existe ? "Antes" : "-";
    // The stored company has changed exactly where writing was allowed. The next line asks that
    // the editor shows what is stored, and nothing where there is no insurance.
    QCOMPARE(Compania(codigo) != antes, escribe);
    QCOMPARE(editor->text(), antes == "-" && !escribe ? QString() : Compania(codigo));
}

void tst_lo_que_extiende::unaPaginaDetrasDeOtraNoSeAlcanza()
{
    CreaConPagina("DETRAS", "VEHICULOS", "SEGUROS", ctPilaDeFormularios, -1);
    ZCMapObjeto* primera = Formulario("DELANTE", "VEHICULOS");
    Pon(primera, ctEdicionAlfabetica, "OTRA", "#NAME", {10, 10, 200, 24});
    ZCMapObjeto* pila = m_caja->GetObjeto(moFormulario, Id("DETRAS"))->GetObjeto(moControl, Id("TABS"));
    // Inserted at position 0, so the new page lies in front and SUYA, which CreaConPagina() made,
    // behind it.
    ZCMapObjeto* sub = pila->InsertNewObjeto(moSubcontrol, 0);
    sub->SetIdentificadorOnly(Id("PRIMERA"), true);
    SetFormularioSubcontrol(sub, primera->GetFullID());
    const auto dialogo = Abre("DETRAS", "VEHICULOS", Vehiculo("45", true));
    QVERIFY(dialogo);
    auto* editor = Control<QLineEdit>("TABS.SUYA.COMPANIA");
    // First with the page behind and then in front; the order counts, as the activation is not
    // taken back.
    for (const bool delante : {false, true}) {
        if (delante)
            m_formulario->ActivateSubFormulario(Id("TABS"), Id("SUYA"));
        QCOMPARE(editor->isVisible(), delante);
        Control<QWidget>("NOMBRE")->setFocus();
        bool alcanzado = false;
        for (int i = 0; i < 8; ++i) {
            QTest::keyClick(qApp->focusWidget(), Qt::Key_Tab);
            alcanzado = alcanzado || qApp->focusWidget() == editor;
        }
        QCOMPARE(alcanzado, delante);
    }
}

void tst_lo_que_extiende::loQueNadieEscribeNoSeGuarda()
{
    // There is no insurance yet and the form may add one, so the page shows the initial contents
    // of a record that does not exist.
    CreaConPagina("INICIALES", "VEHICULOS", "SEGUROS", ctSeparadorDeFormularios, extAlta);
    const zdir n = Vehiculo("50");
    {
        const auto dialogo = Abre("INICIALES", "VEHICULOS", n);
        QVERIFY(dialogo);
        QCOMPARE(Control<QLineEdit>("TABS.SUYA.NOTA")->text(), QString("R-Furgón"));
        // Initial contents do not count as typed. If they did, saving only the name of the car
        // would store an insurance nobody asked for.
        QVERIFY(!m_formulario->SeHaTecleado());
        Teclea("NOMBRE", "Camion");
        Pulsa("GUARDAR");
        QCOMPARE(m_otro->LeeUna("VEHICULOS", "ID", "50").Texto("NAME"), QString("Camion"));
        QCOMPARE(Compania("50"), QString("-"));
        // What is typed stays as it was typed, whatever the initial content reads.
        Teclea("TABS.SUYA.NOTA", "Mia");
        Pulsa("GUARDAR");
    }
    // With the first typed field the insurance is created, and the initial contents that nobody
    // touched, such as VENCE, are stored with it.
    const Ficha seguro = m_otro->LeeUna("SEGUROS", "ID", "50");
    QCOMPARE(seguro.Texto("NOTA"), QString("Mia"));
    QVERIFY(!seguro.Texto("VENCE").isEmpty());

    // A new vehicle has its code only once it is stored, even where the insurance is to go first.
    CreaConPagina("PREVIAS", "VEHICULOS", "SEGUROS", ctSeparadorDeFormularios, extAlta | extPrevio);
    for (const char* id : {"INICIALES", "PREVIAS"}) {
        const auto dialogo = Abre(id, "VEHICULOS", 0);
        QVERIFY(dialogo);
        QVERIFY(!m_formulario->SeHaTecleado());
        Teclea("TABS.SUYA.NOTA", "Nueva");
        Teclea("NOMBRE", id);
        Pulsa("GUARDAR");
        const QString codigo = m_otro->LeeUna("VEHICULOS", "NAME", id).Texto("ID");
        QCOMPARE(m_otro->LeeUna("SEGUROS", "ID", codigo).Texto("NOTA"), QString("Nueva"));
        QCOMPARE(m_mensajes.join('|'), QString());
    }
}

void tst_lo_que_extiende::unEnlaceVacioTampoco()
{
    ZCMapObjeto* formulario = Formulario("CON_TALLER", "VEHICULOS");
    ZCMapObjeto* extension = formulario->NewObjeto(moFichaExtension);
    SetCampoPunteroFichaExtension(extension, Id("TALLER"));
    // The link is empty, and a workshop may be added from here. It has to be stored before the
    // car, so that its code can go into TALLER.
    SetFlagsModificacionFichaExtension(extension, extPrevio | extAlta);
    Pon(formulario, ctEdicionAlfabetica, "NOMBRE", "#NAME", {10, 10, 200, 24});
    SetIDFichaExtensionControl(Pon(formulario, ctEdicionAlfabetica, "SUYO", "#NAME", {10, 40, 200, 24}),
                               extension->GetIdentificador());
    SetComandoControl(Pon(formulario, ctBoton, "GUARDAR", "\"Guardar\"", {120, 350, 100, 28}), cmdAceptarSinCerrar);
    const auto dialogo = Abre("CON_TALLER", "VEHICULOS", Vehiculo("55"));
    QVERIFY(dialogo);
    QVERIFY(!m_formulario->SeHaTecleado());
    Teclea("NOMBRE", "Camion");
    Pulsa("GUARDAR");
    // Renaming the car has created no workshop, in spite of the initial content of TIPO. The count
    // is absolute: it relies on no test declared before this one having stored a workshop, as Qt
    // Test runs them in the order of declaration.
    QCOMPARE(m_otro->Lee("TALLERES", "ID").size(), 0);
    Teclea("SUYO", "Uno");
    Pulsa("GUARDAR");
    QCOMPARE(m_otro->Lee("TALLERES", "ID").size(), 1);
    // The new workshop is not only stored: its code has also been written into the link of the
    // car.
    QCOMPARE(m_otro->LeeUna("VEHICULOS", "ID", "55").Texto("TALLER"),
             m_otro->Lee("TALLERES", "ID").first().Texto("ID"));
    QCOMPARE(m_mensajes.join('|'), QString());
}

void tst_lo_que_extiende::laDeUnSubmaestroTieneSuCodigoEntero_data()
{
    QTest::addColumn<int>("flags");
    QTest::newRow("ficha") << int(extAlta | extModificacion);
    QTest::newRow("tabla") << -1;
}

void tst_lo_que_extiende::laDeUnSubmaestroTieneSuCodigoEntero()
{
    QFETCH(int, flags);
    const QByteArray id = flags < 0 ? "PARTE_T" : "PARTE_F";
    CreaConPagina(id, "PARTES", "GARANTIAS", ctSeparadorDeFormularios, flags);
    // Each row has a vehicle of its own, so that its two repairs get the numbers 1 and 2.
    const QString vehiculo = flags < 0 ? "61" : "60";
    Vehiculo(vehiculo);
    QVector<zdir> partes;
    for (const char* averia : {"Una", "Otra"}) {
        Ficha parte = m_otro->Nueva("PARTES");
        m_otro->Agrega(parte.Pon("COCHE", vehiculo).Pon("NAME", averia));
        partes << parte.GetRegistro().GetDir();
    }
    // This guarantee belongs to the second repair. If only the code of the vehicle were compared,
    // the first repair would show it, too.
    Ficha garantia = m_otro->Nueva("GARANTIAS");
    m_otro->Agrega(garantia.Pon("VEHICULOS", vehiculo).Pon("ID", "2").Pon("COMPANIA", "Taller Dos"));
    m_otro->Confirma();
    const auto dialogo = Abre(id.constData(), "PARTES", partes.first());
    QVERIFY(dialogo);
    auto* tabs = Control<QTabWidget>("TABS");
    // The first repair has no guarantee. A page on the table is closed then, while the
    // record-extension may add one and keeps its page open.
    QCOMPARE(tabs->isTabEnabled(0), flags >= 0);
    if (flags >= 0) {
        Teclea("TABS.SUYA.COMPANIA", "Taller Uno");
        Pulsa("GUARDAR");
        QCOMPARE(Control<QLineEdit>("TABS.SUYA.COMPANIA")->text(), QString("Taller Uno"));
    }
    m_formulario->SetDir(partes.last());
    QVERIFY(tabs->isTabEnabled(0));
    QCOMPARE(Control<QLineEdit>("TABS.SUYA.COMPANIA")->text(), QString("Taller Dos"));
    // Back on the first repair its own guarantee must be shown, or none, and not the one that was
    // on the screen just before.
    m_formulario->SetDir(partes.first());
    QCOMPARE(Control<QLineEdit>("TABS.SUYA.COMPANIA")->text(), flags < 0 ? QString() : QString("Taller Uno"));
    QCOMPARE(m_mensajes.join('|'), QString());
}

void tst_lo_que_extiende::laQueOtroBorraSeDiceUnaVez_data()
{
    QTest::addColumn<int>("flags");
    QTest::addColumn<bool>("todo");
    QTest::newRow("tabla") << -1 << false;
    QTest::newRow("ficha con permiso de alta") << int(extAlta | extModificacion) << false;
    QTest::newRow("ficha sin él") << int(extModificacion) << false;
    QTest::newRow("con su vehículo") << int(extAlta | extModificacion) << true;
}

void tst_lo_que_extiende::laQueOtroBorraSeDiceUnaVez()
{
    QFETCH(int, flags);
    QFETCH(bool, todo);
    static int numero = 70;
    const QString codigo = QString::number(++numero);
    const QByteArray id = "BORRADA" + codigo.toLatin1();
    CreaConPagina(id, "VEHICULOS", "SEGUROS", ctSeparadorDeFormularios, flags);
    const auto dialogo = Abre(id.constData(), "VEHICULOS", Vehiculo(codigo, true));
    QVERIFY(dialogo);
    // The name is a second change, in the car itself; it shows later that the save still goes
    // through after the insurance has gone.
    if (!todo)
        Teclea("NOMBRE", "Camion");
    Teclea("TABS.SUYA.COMPANIA", "Ahora");
    Ficha suya = m_otro->LeeUna(todo ? "VEHICULOS" : "SEGUROS", "ID", codigo);
    m_otro->Bloquea(suya);
    m_otro->Elimina(suya);
    m_otro->Confirma();
    Pulsa("GUARDAR");
    // The first save stops with one message about what has gone. The second one must go through
    // without repeating it.
    QCOMPARE(m_mensajes.size(), 1);
    if (todo) { // whoever gets the code next begins without any
        Pulsa("GUARDAR");
        QCOMPARE(m_mensajes.size(), 2);
        QCOMPARE(Compania(codigo), QString("-"));
        // The car does not exist any more, so the text can never be saved; it is dropped before
        // the dialog closes.
        m_formulario->DescartaCambios();
        return;
    }
    Pulsa("GUARDAR");
    QCOMPARE(m_mensajes.size(), 1);
    QCOMPARE(m_otro->LeeUna("VEHICULOS", "ID", codigo).Texto("NAME"), QString("Camion"));
    // With the permission to add, what was typed becomes a new insurance. Without it there is
    // none, and the page is closed or its editor read-only from then on.
    const bool otra = flags >= 0 && flags & extAlta;
    QCOMPARE(Compania(codigo), otra ? QString("Ahora") : QString("-"));
    if (flags < 0)
        QVERIFY(!Control<QTabWidget>("TABS")->isTabEnabled(0));
    else
        QCOMPARE(Control<QLineEdit>("TABS.SUYA.COMPANIA")->isReadOnly(), !otra);
}

void tst_lo_que_extiende::seVaConSuFicha_data()
{
    QTest::addColumn<int>("flags");
    QTest::newRow("tabla") << -1;
    QTest::newRow("ficha") << 0;
    QTest::newRow("ficha con permiso de baja") << int(extBaja);
}

void tst_lo_que_extiende::seVaConSuFicha()
{
    QFETCH(int, flags);
    // Gives 89 for the page on the table and 90 for the extension without permissions. The test
    // deletes the car, so the code is free again for a later one.
    const QString codigo = QString::number(90 + flags);
    const QByteArray id = "SE_VA" + codigo.toLatin1();
    CreaConPagina(id, "VEHICULOS", "SEGUROS", ctSeparadorDeFormularios, flags);
    // CreaConPagina() sets the permissions to add and to modify only; that to delete is set here,
    // on the one extension of the form.
    if (flags >= 0)
        SetFlagsBajaFichaExtension(
            m_caja->GetObjeto(moFormulario, Id(id.constData()))->GetObjetoEn(moFichaExtension, 0), flags);
    const auto dialogo = Abre(id.constData(), "VEHICULOS", Vehiculo(codigo, true));
    QVERIFY(dialogo);
    Pulsa("ELIMINAR");
    QCOMPARE(m_mensajes.join('|'), QString());
    QCOMPARE(m_otro->Lee("VEHICULOS", "ID", codigo).size(), 0);
    // The insurance goes with its car in all three rows, also where the extension has no
    // permission to delete: it has no code without the car.
    QCOMPARE(Compania(codigo), QString("-"));
}

void tst_lo_que_extiende::unaNuevaEsDeQuienDiceSuLista_data()
{
    QTest::addColumn<int>("codigo");
    QTest::addColumn<Paso>("carga");
    QTest::addColumn<QString>("enlaces");
    // `enlaces` are the links QUIEN, CONTRA and TRAS joined by commas, with the code of the car
    // for %1: ",%1," fills CONTRA alone. The codes go up in twos because each row also uses the
    // following one.
    QTest::newRow("plurales") << 90 << Paso{ciCargarHistorico, {"GOLPES_CONTRA"}, {}} << ",%1,";
    QTest::newRow("lista") << 92 << Paso{ciCargarLista, {"GOLPES", "CONTRA", "#ID"}, {}} << ",%1,";
    // The list comes through both links at once, so nothing says which one the new collision
    // should get, and all three stay empty.
    QTest::newRow("either of two") << 94 << Paso{ciCargarHistorico, {"GOLPES_AMBOS"}, {}} << ",,";
}

/// What is added to the list of those who ran into a car has that car where the list looks for it, and nowhere else. A
/// car that nobody has stored has no list.
void tst_lo_que_extiende::unaNuevaEsDeQuienDiceSuLista()
{
    QFETCH(int, codigo);
    QFETCH(Paso, carga);
    QFETCH(QString, enlaces);
    const QString suyo = QString::number(codigo), siguiente = QString::number(codigo + 1);
    const zdir coche = Vehiculo(suyo);
    Ficha antes = m_otro->Nueva("GOLPES");
    // One collision in the list, so that there is a row to select below.
    m_otro->Agrega(antes.Pon("CONTRA", suyo));
    m_otro->Confirma();
    const QByteArray id = "CON_GOLPES_" + suyo.toLatin1();
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, id.constData(), "Golpes", Busca(m_caja, moTabla, "VEHICULOS"));
    SetTipoOrigenProceso(proceso, odFicha);
    SetTablaDestinoProceso(proceso, Ref(m_caja, moTabla, "GOLPES"));
    SetTipoDestinoProceso(proceso, odLista);
    // For each collision that is loaded, this block adds it to the output list of the process.
    carga.bloque = {{ciAddListaSalida, {}, {}}};
    PonPasos(proceso, {carga});
    ZCMapObjeto* formulario = Formulario(id, "VEHICULOS");
    Pon(formulario, ctEdicionAlfabetica, "CODIGO", "#ID", {10, 10, 200, 24});
    // The view gets two objects: the process that fills the list and the grid that shows it.
    SetIdObjetosControl(Pon(formulario, ctVistaDeDatos, "GOLPES", "", {10, 50, 400, 250}),
                        {Total(proceso), Total(Rejilla(m_caja, id.constData(), "Golpes", "GOLPES", nullptr,
                                                       {{"#ID", "Número", 100}}))});
    // Asks the list to fill the links of a new collision that is never stored. Gives "no" if the
    // list refuses, otherwise the three links; a zero counts as empty.
    const auto nueva = [this](bool desdeLaLista) {
        const std::unique_ptr<ZCClientFicha> golpe = m_cliente->NuevaFicha("GOLPES");
        ZCPVControl* lista = m_formulario->GetControlPVC("GOLPES");
        if (!lista || !lista->InducirMaestrosTo(golpe.get(), desdeLaLista))
            return QStringLiteral("no");
        QStringList suyos;
        for (const char* campo : {"QUIEN", "CONTRA", "TRAS"}) {
            ZCDato valor;
            golpe->GetCampo(QString(campo), valor);
            suyos += valor.GetValor().IsZero() ? QString() : valor.GetTexto();
        }
        return suyos.join(',');
    };
    {
        const auto dialogo = Abre(id.constData(), "VEHICULOS", coche);
        QVERIFY(dialogo);
        auto* lista = qobject_cast<ZCPVControlLista*>(m_formulario->GetControlPVC("GOLPES"));
        QTRY_COMPARE(lista->listSize(), 1);
        // The selected row is a collision itself, and TRAS links to collisions. It must stay empty
        // all the same.
        lista->setCurrentSelect(0);
        QCOMPARE(nueva(false), QString(enlaces).replace("%1", suyo));
        QCOMPARE(nueva(true),
                 QString(enlaces).replace("%1", suyo)); // by a command of the list, which is on another one
    }
    const auto dialogo = Abre(id.constData(), "VEHICULOS", 0);
    QVERIFY(dialogo);
    m_formulario->SetSoloEdicion(true); // whoever has opened it stores the record later
    // A car without a code cannot own anything, so the list refuses and says why, once.
    QCOMPARE(nueva(false), QString("no"));
    QVERIFY2(m_mensajes.size() == 1 && m_mensajes.first().contains("no sería de nadie"),
             qPrintable(m_mensajes.join('|')));
    // With a code typed the list knows whose it is, though the car is still not stored, and no
    // further message comes.
    Teclea("CODIGO", siguiente);
    QCOMPARE(nueva(false), QString(enlaces).replace("%1", siguiente));
    QCOMPARE(m_mensajes.size(), 1);
}

/// A process works on the record of the form, and stores another one meanwhile.
void tst_lo_que_extiende::unProcesoDejaLoTecleado()
{
    CreaConPagina("TRABAJA", "VEHICULOS", "SEGUROS", ctSeparadorDeFormularios, extModificacion);
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, "OTRO_TALLER", "Otro", Busca(m_caja, moTabla, "VEHICULOS"));
    SetTipoOrigenProceso(proceso, odFicha);
    // The process creates a workshop in memory, names it and stores it. M is the name by which the
    // second step finds what the first one made.
    PonPasos(proceso, {{ciCrearNuevaFichaMemoria, {"M", "TALLERES"}, {{ciModificarCampo, {"NAME", "\"Otro\""}, {}}}},
                       {ciAltaFicha, {"M"}, {}}});
    ZCMapObjeto* boton =
        Pon(m_caja->GetObjeto(moFormulario, Id("TRABAJA")), ctBoton, "HAZ", "\"Haz\"", {10, 350, 90, 28});
    SetComandoControl(boton, cmdEjecutarProceso);
    SetIdObjetoComandoControl(boton, Total(proceso));
    const auto dialogo = Abre("TRABAJA", "VEHICULOS", Vehiculo("95", true));
    QVERIFY(dialogo);
    Teclea("TABS.SUYA.COMPANIA", "Ahora");
    Pulsa("HAZ");
    // Shows that the process really has stored something; otherwise the check of the typed text
    // would prove little.
    QCOMPARE(m_otro->Lee("TALLERES", "ID").last().Texto("NAME"), QString("Otro"));
    QCOMPARE(Control<QLineEdit>("TABS.SUYA.COMPANIA")->text(), QString("Ahora"));
    Pulsa("GUARDAR");
    QCOMPARE(Compania("95"), QString("Ahora"));
    QCOMPARE(m_mensajes.join('|'), QString());
}

/// The form keeps its record locked, and a process has stored something in that transaction.
void tst_lo_que_extiende::loRechazadoNoQuedaAMedias()
{
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, "PINTOR", "Pintor", Busca(m_caja, moTabla, "VEHICULOS"));
    SetTipoOrigenProceso(proceso, odFicha);
    // Stores a workshop that the user asked for by a button, so it has to stay even when the save
    // that follows is refused.
    PonPasos(proceso, {{ciCrearNuevaFichaMemoria, {"M", "TALLERES"}, {{ciModificarCampo, {"NAME", "\"Pintor\""}, {}}}},
                       {ciAltaFicha, {"M"}, {}}});
    ZCMapObjeto* formulario = Formulario("A_MEDIAS", "VEHICULOS");
    formulario->SetEstilos(eoBloqueoDuro);
    Pon(formulario, ctEdicionAlfabetica, "MATRICULA", "#MATRICULA", {10, 10, 200, 24});
    // With extPrevio the insurance and the workshop are written before the car. When the car is
    // then refused for its plate, both have to be taken back.
    const int flags = extPrevio | extAlta | extModificacion;
    // The link from a car to its insurance is a field with a composed name, so it is asked for
    // here and used just as TALLER is below.
    const QByteArray seguro = ComponerIDCampoExtension(Busca(m_caja, moTabla, "SEGUROS")).GetTexto().toLatin1();
    Pagina(formulario, "SEGURO", Extiende(formulario, "S", seguro.constData(), flags), {"COMPANIA"});
    Pagina(formulario, "TALLER", Extiende(formulario, "T", "TALLER", flags), {"NAME"});
    ZCMapObjeto* boton = Pon(formulario, ctBoton, "HAZ", "\"Haz\"", {10, 350, 90, 28});
    SetComandoControl(boton, cmdEjecutarProceso);
    SetIdObjetoComandoControl(boton, Total(proceso));
    SetComandoControl(Pon(formulario, ctBoton, "GUARDAR", "\"Guardar\"", {120, 350, 100, 28}), cmdAceptarSinCerrar);
    // Takes the plate, so that the unique index refuses the car of the form.
    Ficha otro = m_otro->Nueva("VEHICULOS");
    m_otro->Agrega(otro.Pon("MATRICULA", "TOMADA"));
    m_otro->Confirma();
    // Other tests have left workshops behind, so the checks count from here.
    const int talleres = m_otro->Lee("TALLERES", "ID").size();

    const auto dialogo = Abre("A_MEDIAS", "VEHICULOS", Vehiculo("97"));
    QVERIFY(dialogo);
    Pulsa("HAZ");
    Teclea("MATRICULA", "TOMADA");
    Teclea("TABS.SEGURO.COMPANIA", "Suya");
    // The editor of a page that lies behind cannot take the keys, so the page is brought to the
    // front first.
    m_formulario->ActivateSubFormulario(Id("TABS"), Id("TALLER"));
    Teclea("TABS.TALLER.NAME", "Suyo");
    // Saves twice with the same result: one more message, just the workshop of the process, no
    // insurance. A rest of the first try would show up in the second as another record or another
    // message.
    for (int vez = 1; vez <= 2; ++vez) {
        Pulsa("GUARDAR");
        QVERIFY2(m_mensajes.size() == vez && m_mensajes.last().contains("Matrícula"), qPrintable(m_mensajes.join('|')));
        QCOMPARE(m_otro->Lee("TALLERES", "ID").size(), talleres + 1); // that of the process
        QCOMPARE(Compania("97"), QString("-"));
    }
    Teclea("MATRICULA", "LIBRE");
    Pulsa("GUARDAR");
    QCOMPARE(m_mensajes.size(), 2);
    // One workshop from the process and one typed in the page. The refused tries have left neither
    // doubles nor gaps: the car leads to "Suyo" and its insurance is there.
    QCOMPARE(m_otro->Lee("TALLERES", "ID").size(), talleres + 2);
    const Ficha coche = m_otro->LeeUna("VEHICULOS", "ID", "97");
    QCOMPARE(coche.Texto("MATRICULA"), QString("LIBRE"));
    QCOMPARE(m_otro->LeeUna("TALLERES", "ID", coche.Texto("TALLER")).Texto("NAME"), QString("Suyo"));
    QCOMPARE(Compania("97"), QString("Suya"));
}

void tst_lo_que_extiende::seEliminaLoQueSePregunta_data()
{
    QTest::addColumn<QByteArray>("tabla");
    QTest::addColumn<int>("flags");
    QTest::addColumn<int>("comando");
    QTest::addColumn<QString>("pregunta"); ///< empty for none
    QTest::addColumn<bool>("quedaElCoche");
    QTest::newRow("seguro, por su tabla") << QByteArray("SEGUROS") << -1 << int(cmdEliminar) << QString() << true;
    QTest::newRow("seguro, con pregunta")
        << QByteArray("SEGUROS") << int(extModificacion) << int(cmdEliminarControlado) << "Seguro" << true;
    // A button in the page of the workshop deletes the car of the form and not the workshop. In
    // the rows of the insurance only that goes and the car stays.
    QTest::newRow("taller") << QByteArray("TALLERES") << int(extModificacion) << int(cmdEliminar) << "Coche" << false;
    QTest::newRow("taller, con pregunta")
        << QByteArray("TALLERES") << int(extModificacion) << int(cmdEliminarControlado) << "Coche" << false;
}

void tst_lo_que_extiende::seEliminaLoQueSePregunta()
{
    QFETCH(QByteArray, tabla);
    QFETCH(int, flags);
    QFETCH(int, comando);
    QFETCH(QString, pregunta);
    QFETCH(bool, quedaElCoche);
    static int numero = 200;
    const QString codigo = QString::number(++numero);
    const QByteArray id = "ELIMINA" + codigo.toLatin1();
    CreaConPagina(id, "VEHICULOS", tabla.constData(), ctSeparadorDeFormularios, flags);
    // The button goes into the page form, which the opened form refers to, so it appears at
    // TABS.SUYA.BORRA.
    SetComandoControl(Pon(m_caja->GetObjeto(moFormulario, Id((id + 'P').constData())), ctBoton, "BORRA", "\"Eliminar\"",
                          {10, 100, 100, 28}),
                      EMIComandosControl(comando));
    const QString taller = Taller("Pérez");
    const auto dialogo = Abre(id.constData(), "VEHICULOS", Vehiculo(codigo, true, taller));
    QVERIFY(dialogo);
    // The answer is prepared only where a question is expected; the number of questions is checked
    // below.
    if (!pregunta.isEmpty())
        Responde(QMessageBox::Yes);
    Pulsa("TABS.SUYA.BORRA");
    QCOMPARE(m_mensajes.join('|'), QString());
    QCOMPARE(m_preguntas.size(), pregunta.isEmpty() ? 0 : 1);
    // An empty `pregunta` is contained in any text, so this line checks only the rows that ask.
    // They must name the record that will really go.
    QVERIFY2(m_preguntas.join('|').contains(pregunta), qPrintable(m_preguntas.join('|')));
    QCOMPARE(m_otro->Lee("VEHICULOS", "ID", codigo).size(), quedaElCoche ? 1 : 0);
    // The insurance has gone in each row, either by itself or with its car, while the workshop
    // stays in all of them.
    QCOMPARE(Compania(codigo), QString("-"));
    QCOMPARE(m_otro->Lee("TALLERES", "ID", taller).size(), 1);
    QCOMPARE(dialogo->isVisible(), quedaElCoche || !QTest::qWaitFor([&] { return !dialogo->isVisible(); }));
}

void tst_lo_que_extiende::suTallerSeVaSiSobra()
{
    ZCMapObjeto* formulario = Formulario("CON_SU_TALLER", "VEHICULOS");
    Extiende(formulario, "SUYO", "TALLER", extPrevio | extBaja);
    SetComandoControl(Pon(formulario, ctBoton, "ELIMINAR", "\"Eliminar\"", {230, 350, 100, 28}), cmdEliminar);
    const QString taller = Taller("De dos");
    // Both cars are in the same workshop. Deleting the first one must leave it, as the second
    // still refers to it; with the second nobody does, and it goes, too.
    const zdir coches[] = {Vehiculo("211", false, taller), Vehiculo("212", false, taller)};
    for (const bool sobra : {false, true}) {
        // `sobra` is the index as well: false opens 211 and true 212.
        const auto dialogo = Abre("CON_SU_TALLER", "VEHICULOS", coches[sobra]);
        QVERIFY(dialogo);
        Pulsa("ELIMINAR");
        QCOMPARE(m_mensajes.join('|'), QString());
        QCOMPARE(m_otro->Lee("VEHICULOS", "ID", sobra ? "212" : "211").size(), 0);
        QCOMPARE(m_otro->Lee("TALLERES", "ID", taller).size(), sobra ? 0 : 1);
    }
}

void tst_lo_que_extiende::loQueCuelgaDeUnaExtensionLaCrea_data()
{
    QTest::addColumn<int>("flags");
    QTest::addColumn<bool>("nuevo");
    // In the first two rows the insurance may be added when it is needed, for a stored car and for
    // a new one. In the third there is none to modify, and none may be made.
    QTest::newRow("coche guardado") << int(extAlta) << false;
    QTest::newRow("coche nuevo") << int(extAlta) << true;
    QTest::newRow("sin permiso") << int(extModificacion) << false;
}

void tst_lo_que_extiende::loQueCuelgaDeUnaExtensionLaCrea()
{
    QFETCH(int, flags);
    QFETCH(bool, nuevo);
    static int numero = 220;
    const QString codigo = QString::number(++numero);
    const QByteArray id = "RECIBOS" + codigo.toLatin1();
    ZCMapObjeto* formulario = Formulario(id, "VEHICULOS");
    Pon(formulario, ctEdicionAlfabetica, "CODIGO", "#ID", {10, 10, 200, 24});
    ZCMapObjeto* pagina = Pagina(
        formulario, "SUYA",
        Extiende(formulario, "SUYO",
                 ComponerIDCampoExtension(Busca(m_caja, moTabla, "SEGUROS")).GetTexto().toLatin1().constData(), flags),
        {"COMPANIA"});
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, id.constData(), "Recibos", Busca(m_caja, moTabla, "SEGUROS"));
    SetTipoOrigenProceso(proceso, odFicha);
    SetTablaDestinoProceso(proceso, Ref(m_caja, moTabla, "RECIBOS"));
    SetTipoDestinoProceso(proceso, odLista);
    // Loads the receipts whose SEGURO is the code of the insurance in the page. The process works
    // on the insurance and not on the car, so without one there is nothing a receipt could belong
    // to.
    PonPasos(proceso, {{ciCargarLista, {"RECIBOS", "SEGURO", "#ID"}, {{ciAddListaSalida, {}, {}}}}});
    SetIdObjetosControl(Pon(pagina, ctVistaDeDatos, "RECIBOS", "", {10, 80, 300, 80}),
                        {Total(proceso), Total(Rejilla(m_caja, id.constData(), "Recibos", "RECIBOS", nullptr,
                                                       {{"#ID", "Número", 100}}))});
    const auto dialogo = Abre(id.constData(), "VEHICULOS", nuevo ? 0 : Vehiculo(codigo));
    QVERIFY(dialogo);
    // A new car gets its code by hand, so that the test knows where to look for the insurance
    // afterwards.
    if (nuevo)
        Teclea("CODIGO", codigo);
    ZCPVControl* lista = m_formulario->GetControlPVC("TABS.SUYA.RECIBOS");
    QVERIFY(lista);
    const std::unique_ptr<ZCClientFicha> recibo = m_cliente->NuevaFicha("RECIBOS");
    const bool puede = flags & extAlta;
    // Asking for the owner of a new receipt is what creates the insurance, if that is allowed.
    // Otherwise the list refuses with one message.
    QCOMPARE(lista->InducirMaestrosTo(recibo.get(), false), puede);
    QCOMPARE(m_mensajes.size(), puede ? 0 : 1);
    // An empty text means that the insurance exists and has no company yet; "-" means that none
    // was made.
    QCOMPARE(Compania(codigo), puede ? QString() : QString("-"));
    if (puede) {
        ZCDato seguro;
        recibo->GetCampo(QString("SEGURO"), seguro);
        // An insurance has the code of its car, so the receipt must carry that same code.
        QCOMPARE(seguro.GetTexto(), codigo);
    }
}

/// A colleague has made it since the form was opened; and nobody makes one for a car that is not stored.
void tst_lo_que_extiende::laQueYaHayTieneSuPagina()
{
    CreaConPagina("YA_HAY", "VEHICULOS", "SEGUROS", ctSeparadorDeFormularios, -1);
    {
        const auto dialogo = Abre("YA_HAY", "VEHICULOS", Vehiculo("231"));
        QVERIFY(dialogo);
        // A page on the table stays closed as long as the car has no insurance.
        QVERIFY(!Control<QTabWidget>("TABS")->isTabEnabled(0));
        Ficha seguro = m_otro->Nueva("SEGUROS");
        m_otro->Agrega(seguro.Pon("ID", "231").Pon("COMPANIA", "Suya"));
        m_otro->Confirma();
        // The user asks for an insurance, and the colleague has stored one meanwhile. His is shown
        // and the page opens, with a message that it exists already, instead of a second record
        // with the same code.
        m_formulario->AltaFichaExtensionParaTablaExtension(Ref(m_caja, moTabla, "SEGUROS"));
        QVERIFY(Control<QTabWidget>("TABS")->isTabEnabled(0));
        QCOMPARE(Control<QLineEdit>("TABS.SUYA.COMPANIA")->text(), QString("Suya"));
        QVERIFY2(m_mensajes.join('|').endsWith("Ya existe en Seguros"), qPrintable(m_mensajes.join('|')));
    }
    const auto dialogo = Abre("YA_HAY", "VEHICULOS", 0);
    QVERIFY(dialogo);
    m_formulario->SetSoloEdicion(true);
    // The new car has no record yet, so the request is refused with a second message and the page
    // stays closed.
    QVERIFY(!m_formulario->AltaFichaExtensionParaTablaExtension(Ref(m_caja, moTabla, "SEGUROS")));
    QCOMPARE(m_mensajes.size(), 2);
    QVERIFY(!Control<QTabWidget>("TABS")->isTabEnabled(0));
}

void tst_lo_que_extiende::unMaestroAbiertoCambiaElEnlace_data()
{
    QTest::addColumn<QString>("codigo"); ///< that it gets; empty: it is deleted
    QTest::newRow("eliminado") << QString();
    QTest::newRow("otro código") << "990";
}

void tst_lo_que_extiende::unMaestroAbiertoCambiaElEnlace()
{
    QFETCH(QString, codigo);
    const QByteArray id = "DESDE_SU_COCHE" + codigo.toLatin1();
    ZCMapObjeto* suyo = Formulario(id + 'T', "TALLERES");
    Pon(suyo, ctEdicionAlfabetica, "CODIGO", "#ID", {10, 10, 200, 24});
    Pon(Formulario(id, "VEHICULOS"), ctEdicionAlfabetica, "NOMBRE", "#NAME", {10, 10, 200, 24});
    // The car exists only in memory, so its link can be read from the form's record without saving
    // anything.
    std::unique_ptr<ZCClientFicha> coche = m_cliente->NuevaFicha("VEHICULOS");
    coche->InitContenidos();
    const int enlace = coche->GetRegistro()->GetDiseno().PosicionCampo(Id("TALLER"));
    coche->SetCampo(enlace, Taller("Abierto"));
    const auto dialogo = Abre(id.constData(), std::move(coche));
    QVERIFY(dialogo);
    // Has to be set before onMaestroEdicion(), which opens the workshop in a modal window and
    // comes back only when that is closed.
    CuandoPregunte([codigo](QWidget* modal) {
        auto* taller = qobject_cast<ZCPVControlFormulario*>(qobject_cast<ZCFormularioDlg*>(modal)->GetPVC());
        if (codigo.isEmpty())
            return taller->eliminate();
        // Replaces the code of the workshop, "990" in the second row, and accepts.
        auto* editor = qobject_cast<QLineEdit*>(taller->GetControl(Id("CODIGO")));
        editor->selectAll();
        QTest::keyClicks(editor, codigo);
        taller->accept();
    });
    m_formulario->onMaestroEdicion(Id("TALLER"), Total(suyo));
    QString ahora;
    m_formulario->GetFicha()->GetCampo(enlace, ahora);
    // The car follows its workshop: after the deletion the link is empty, and after the change it
    // holds the new code.
    QCOMPARE(m_formulario->GetFicha()->IsEmpty(enlace) ? QString() : ahora, codigo);
    QCOMPARE(m_mensajes.join('|'), QString());
    // The car was never saved; its changes are dropped before the dialog goes out of scope.
    m_formulario->DescartaCambios();
}

void tst_lo_que_extiende::unMaestroNuevoSabeDeQuienEs()
{
    ZCMapObjeto* parte = Formulario("PARTE_NUEVO", "PARTES");
    Pon(parte, ctEdicionAlfabetica, "NOMBRE", "#NAME", {10, 10, 200, 24});
    Pon(Formulario("SUS_HORAS", "HORAS"), ctEdicionAlfabetica, "CODIGO", "#ID", {10, 10, 200, 24});
    Vehiculo("241");
    std::unique_ptr<ZCClientFicha> hora = m_cliente->NuevaFicha("HORAS");
    hora->InitContenidos();
    const ZCDisenoTabla& diseno = hora->GetRegistro()->GetDiseno();
    const int enlace = diseno.PosicionCampo(Id("PARTE"));
    // A repair is identified by its vehicle and its number, so the link from HORAS has one further
    // field for the vehicle.
    QCOMPARE(diseno.GetCampo(enlace).ascendientes.size(), 1);
    // The vehicle is known and the repair is not yet: only the upper part of the link is filled.
    hora->SetCampo(diseno.GetCampo(enlace).ascendientes.first(), QString("241"));
    const auto dialogo = Abre("SUS_HORAS", std::move(hora));
    QVERIFY(dialogo);
    CuandoPregunte([](QWidget* modal) {
        auto* nuevo = qobject_cast<ZCPVControlFormulario*>(qobject_cast<ZCFormularioDlg*>(modal)->GetPVC());
        QTest::keyClicks(qobject_cast<QLineEdit*>(nuevo->GetControl(Id("NOMBRE"))), "Luna rota");
        nuevo->accept();
        // If accepting has not closed the window within 500 ms, it is closed by force. The test
        // then fails at the checks below instead of hanging in the modal window.
        if (modal->isVisible() && !QTest::qWaitFor([modal] { return !modal->isVisible(); }, 500))
            static_cast<ZCFormularioDlg*>(modal)->done(0);
    });
    m_formulario->onMaestroAlta(Id("PARTE"), Total(parte));
    QCOMPARE(m_mensajes.join('|'), QString());
    // The user typed just a name; the new repair has got the vehicle 241 from the link it was
    // opened for.
    QCOMPARE(m_otro->Lee("PARTES", "ID", "241").size(), 1);
    QVERIFY(!m_formulario->GetFicha()->IsEmpty(enlace));
    m_formulario->DescartaCambios();
}

/// Where a car is repaired it may be painted, too.
void tst_lo_que_extiende::dosVecesLaMismaFicha()
{
    ZCMapObjeto* formulario = Formulario("DOS_VECES", "VEHICULOS");
    // Two extensions through different links, which both lead to the same workshop for this car.
    Pagina(formulario, "UNA", Extiende(formulario, "T", "TALLER", extModificacion), {"TELEFONO", "PLAZAS"});
    Pagina(formulario, "OTRA", Extiende(formulario, "P", "PINTURA", extModificacion), {"TELEFONO", "PLAZAS"});
    SetComandoControl(Pon(formulario, ctBoton, "GUARDAR", "\"Guardar\"", {120, 350, 100, 28}), cmdAceptarSinCerrar);
    const QString taller = Taller("Para todo");
    Ficha coche = m_otro->Nueva("VEHICULOS");
    m_otro->Agrega(coche.Pon("ID", "251").Pon("TALLER", taller).Pon("PINTURA", taller));
    m_otro->Confirma();
    const auto dialogo = Abre("DOS_VECES", "VEHICULOS", coche.GetRegistro().GetDir());
    QVERIFY(dialogo);
    for (const char* pagina : {"UNA", "OTRA"}) {
        m_formulario->ActivateSubFormulario(Id("TABS"), Id(pagina));
        const QByteArray senda = QByteArray("TABS.") + pagina;
        // Each page writes its own name and the length of that name: "UNA" and 3, then "OTRA" and
        // 4. So the stored values tell who wrote last.
        Teclea((senda + ".TELEFONO").constData(), pagina);
        Teclea((senda + ".PLAZAS").constData(), QString::number(qstrlen(pagina)));
        // What is typed in one page must appear in the other at once. Two separate copies of the
        // workshop would overwrite each other on saving.
        QCOMPARE(Control<QLineEdit>("TABS.UNA.TELEFONO")->text(), Control<QLineEdit>("TABS.OTRA.TELEFONO")->text());
    }
    Pulsa("GUARDAR");
    QCOMPARE(m_mensajes.join('|'), QString());
    const Ficha guardado = m_otro->LeeUna("TALLERES", "ID", taller);
    QCOMPARE(guardado.Texto("TELEFONO"), QString("OTRA"));
    QCOMPARE(guardado.Texto("PLAZAS"), QString("4"));
}

/// What it leads to then is another record, in which nobody has written.
void tst_lo_que_extiende::quienDejaDeSerSuPropioEnlace()
{
    ZCMapObjeto* formulario = Formulario("TRAS_SI", "GOLPES");
    Extiende(formulario, "T", "TRAS", extModificacion);
    Pon(formulario, ctEdicionAlfabetica, "TRAS", "#TRAS.ID", {10, 10, 200, 24});
    SetComandoControl(Pon(formulario, ctBoton, "GUARDAR", "\"Guardar\"", {120, 350, 100, 28}), cmdAceptarSinCerrar);
    Ficha golpe = m_otro->Nueva("GOLPES");
    // This collision is its own TRAS, so the form's record and the one behind the link are the
    // same at first.
    m_otro->Agrega(golpe.Pon("ID", "701").Pon("TRAS", "701"));
    m_otro->Agrega(m_otro->Nueva("GOLPES").Pon("ID", "702"));
    m_otro->Confirma();
    const auto dialogo = Abre("TRAS_SI", "GOLPES", golpe.GetRegistro().GetDir());
    QVERIFY(dialogo);
    // The link now leads to 702. What was written belongs to 701 and must not be carried over, so
    // 702 has to keep its empty link.
    Teclea("TRAS", "702");
    Pulsa("GUARDAR");
    QCOMPARE(m_mensajes.join('|'), QString());
    QCOMPARE(m_otro->LeeUna("GOLPES", "ID", "701").Texto("TRAS"), QString("702"));
    QCOMPARE(m_otro->LeeUna("GOLPES", "ID", "702").Texto("TRAS").toInt(), 0);
}

/// A form behind a button asks for a workshop, and the next car has none.
void tst_lo_que_extiende::loDeDetrasEsDeSuFicha()
{
    ZCMapObjeto* mas = Formulario("CON_TALLER", "VEHICULOS");
    // In this form the workshop may not be left empty. The first car fulfils that, and the second,
    // opened later without this form, does not have to.
    SetModoValidarEnlazadoControl(Pon(mas, ctEdicionAlfabetica, "TALLER", "#TALLER.ID", {10, 10, 200, 24}),
                                  veNoPermitiendoVacio);
    ZCMapObjeto* formulario = Formulario("DOS_COCHES", "VEHICULOS");
    Pon(formulario, ctEdicionAlfabetica, "NOMBRE", "#NAME", {10, 10, 200, 24});
    SetComandoControl(Pon(formulario, ctBoton, "GUARDAR", "\"Guardar\"", {120, 350, 100, 28}), cmdAceptarSinCerrar);
    ZCMapObjeto* boton = Pon(formulario, ctBoton, "MAS", "\"Más\"", {230, 350, 100, 28});
    SetComandoControl(boton, cmdSubformularioModal);
    SetIdObjetoComandoControl(boton, Total(mas));
    const zdir otro = Vehiculo("255");
    const auto dialogo = Abre("DOS_COCHES", "VEHICULOS", Vehiculo("254", false, Taller("Suyo")));
    QVERIFY(dialogo);
    // Accepts the form behind the button as soon as it opens; it is modal, so this has to be
    // arranged before the button is pressed.
    CuandoPregunte([](QWidget* modal) { modal->findChild<ZCPVControlFormulario*>()->accept(); });
    Pulsa("MAS");
    // The rule of the other form must not follow to the next car: this one has no workshop and has
    // to be saved without a message.
    m_formulario->SetDir(otro);
    Teclea("NOMBRE", "Sin taller");
    Pulsa("GUARDAR");
    QCOMPARE(m_mensajes.join('|'), QString());
    QCOMPARE(m_otro->LeeUna("VEHICULOS", "ID", "255").Texto("NAME"), QString("Sin taller"));
}

void tst_lo_que_extiende::laPaginaVaConLoGuardado()
{
    CreaConPagina("SI_CUMPLE", "VEHICULOS", "SEGUROS", ctSeparadorDeFormularios, extModificacion);
    ZCMapObjeto* control = m_caja->GetObjeto(moFormulario, Id("SI_CUMPLE"))->GetObjeto(moControl, Id("TABS"));
    ZCMapObjeto* sub = control->GetObjeto(moSubcontrol, Id("SUYA"));
    SetIDFichaExtensionSubcontrol(sub, {});
    // Uses the form DELANTE that unaPaginaDetrasDeOtraNoSeAlcanza() has made, so that test has to
    // run before this one. The page now shows the car itself, and only while its name is "Camion".
    SetFormularioSubcontrol(sub, Ref(m_caja, moFormulario, "DELANTE"));
    SetCondicionVisibleSubcontrol(sub, Formula("#NAME = \"Camion\""));
    const auto dialogo = Abre("SI_CUMPLE", "VEHICULOS", Vehiculo("261"));
    QVERIFY(dialogo);
    // The car begins as "Furgón", without the page. Typing alone does not change the number of
    // pages, saving does: 0 to 1, to 0 and to 1 again.
    for (const char* nombre : {"Camion", "Furgon", "Camion"}) {
        const int antes = Control<QTabWidget>("TABS")->count();
        Teclea("NOMBRE", nombre);
        QCOMPARE(Control<QTabWidget>("TABS")->count(), antes);
        Pulsa("GUARDAR");
        QCOMPARE(Control<QTabWidget>("TABS")->count(), 1 - antes);
    }
    QCOMPARE(Control<QLineEdit>("TABS.SUYA.OTRA")->text(), QString("Camion"));
}

void tst_lo_que_extiende::seGuardaLoQueSeVe_data() { PonSemillas(12); }

/// Somebody writes, saves, is refused, corrects, thinks better of it and deletes in a car, its insurance and its
/// workshop, and a colleague writes in them, too. Nothing that was typed is lost, and what is stored is what he sees.
void tst_lo_que_extiende::seGuardaLoQueSeVe()
{
    QFETCH(uint, semilla);
    // The same seed gives the same sequence, so a failed row can be repeated. An additional draw
    // anywhere changes all the steps after it.
    QRandomGenerator azar(semilla);
    const auto uno = [&azar](const auto& lista) { return lista[azar.bounded(int(std::size(lista)))]; };
    const QByteArray id = "VISTO" + QByteArray::number(semilla);
    const int cuando = azar.bounded(2) ? extPrevio : 0;
    // The form behind the button MAS: the note of the same car and the telephone of its workshop,
    // through an extension of its own. So one workshop is edited from two forms.
    ZCMapObjeto* mas = Formulario(id + 'M', "VEHICULOS");
    Pon(mas, ctEdicionAlfabetica, "NOTA", "#NOTA", {10, 10, 200, 24});
    SetIDFichaExtensionControl(Pon(mas, ctEdicionAlfabetica, "TELEFONO", "#TELEFONO", {10, 40, 200, 24}),
                               Extiende(mas, "SUYO", "TALLER", cuando | extAlta | extModificacion)->GetIdentificador());
    SetComandoControl(Pon(mas, ctBoton, "CANCELAR", "\"Cancelar\"", {10, 100, 100, 28}), cmdCancelar);
    SetComandoControl(Pon(mas, ctBoton, "ACEPTAR", "\"Aceptar\"", {120, 100, 100, 28}), cmdAceptar);
    SetComandoControl(Pon(mas, ctBoton, "ELIMINAR", "\"Eliminar\"", {230, 100, 100, 28}), cmdEliminar);
    ZCMapObjeto* formulario = Formulario(id, "VEHICULOS");
    int y = 10;
    for (const char* campo : {"NAME", "MATRICULA", "NOTA"})
        Pon(formulario, ctEdicionAlfabetica, campo, ('#' + QByteArray(campo)).constData(), {10, y, 200, 24}), y += 30;
    const int flags = cuando | extAlta | extModificacion;
    const QByteArray seguro = ComponerIDCampoExtension(Busca(m_caja, moTabla, "SEGUROS")).GetTexto().toLatin1();
    Pagina(formulario, "SEGURO", Extiende(formulario, "S", seguro.constData(), flags), {"COMPANIA"});
    Pagina(formulario, "TALLER", Extiende(formulario, "T", "TALLER", flags), {"NAME", "TELEFONO"});
    SetComandoControl(Pon(formulario, ctBoton, "GUARDAR", "\"Guardar\"", {120, 350, 100, 28}), cmdAceptarSinCerrar);
    ZCMapObjeto* boton = Pon(formulario, ctBoton, "MAS", "\"Más\"", {230, 350, 100, 28});
    // In a third of the cases on average the form keeps its record locked, and then the colleague
    // writes nothing in it. The form behind the button opens as a popup or as a modal window, and
    // these are handled differently below.
    const bool bloqueada = azar.bounded(3) == 0, desplegado = azar.bounded(2);
    if (bloqueada)
        formulario->SetEstilos(eoBloqueoDuro);
    SetComandoControl(boton, desplegado ? cmdSubformularioPopup : cmdSubformularioModal);
    SetIdObjetoComandoControl(boton, Total(mas));

    // With the seed 5 the car is 8995, and "T8995" is the plate that another car already has.
    const QString codigo = QString::number(9000 - semilla), tomada = "T" + codigo;
    Ficha otro = m_otro->Nueva("VEHICULOS");
    m_otro->Agrega(otro.Pon("MATRICULA", tomada));
    m_otro->Confirma();
    const bool nuevo = azar.bounded(2);
    const auto dialogo =
        Abre(id.constData(), "VEHICULOS",
             nuevo ? 0 : Vehiculo(codigo, azar.bounded(2), azar.bounded(2) ? Taller("Antes") : QString()));
    QVERIFY(dialogo);
    const char* const campos[] = {
        "NAME", "MATRICULA", "NOTA", "TABS.SEGURO.COMPANIA", "TABS.TALLER.NAME", "TABS.TALLER.TELEFONO"};
    // What the editors show, under the same paths as guardado(), so that both can be compared
    // field by field.
    const auto seVe = [&] {
        QMap<QByteArray, QString> textos;
        for (const char* campo : campos)
            textos[campo] = Control<QLineEdit>(campo)->text();
        return textos;
    };
    // Asked of the record each time, since a new car has its code only after the first save.
    const auto codigoSuyo = [this] {
        QString suyo;
        m_formulario->GetFicha()->GetRegistro()->GetCampoCodigo(suyo);
        return suyo;
    };
    // The same six fields as stored, read by m_otro. A car without an insurance or a workshop
    // gives empty texts, just as its empty editors do.
    const auto guardado = [&] {
        const Ficha coche = m_otro->LeeUna("VEHICULOS", "ID", codigoSuyo());
        const QList<Ficha> talleres =
            coche.Texto("TALLER").isEmpty() ? QList<Ficha>() : m_otro->Lee("TALLERES", "ID", coche.Texto("TALLER"));
        const QString compania = Compania(codigoSuyo());
        return QMap<QByteArray, QString>{
            {"NAME", coche.Texto("NAME")},
            {"MATRICULA", coche.Texto("MATRICULA")},
            {"NOTA", coche.Texto("NOTA")},
            {"TABS.SEGURO.COMPANIA", compania == "-" ? QString() : compania},
            {"TABS.TALLER.NAME", talleres.isEmpty() ? QString() : talleres.first().Texto("NAME")},
            {"TABS.TALLER.TELEFONO", talleres.isEmpty() ? QString() : talleres.first().Texto("TELEFONO")}};
    };
    QMap<QByteArray, QString> tecleado; // and not stored yet
    QSet<QByteArray> ajenos;            // perhaps not read yet
    // Takes the page out of a path such as "TABS.SEGURO.COMPANIA" and brings it to the front, then
    // types and notes the text as not stored yet.
    const auto escribe = [&](const QByteArray& campo, const QString& texto) {
        if (campo.startsWith("TABS"))
            m_formulario->ActivateSubFormulario(Id("TABS"), Id(campo.split('.').at(1).constData()));
        Teclea(campo.constData(), texto);
        tecleado[campo] = texto;
    };
    // Gives an empty text while everything typed and not stored is still on the screen, otherwise
    // a sentence with the first difference, which QCOMPARE then prints.
    const auto sigue = [&](const QString& tras) {
        const auto visto = seVe();
        for (auto i = tecleado.cbegin(); i != tecleado.cend(); ++i)
            if (visto.value(i.key()) != i.value())
                return QString("%1: %2 is '%3', not '%4'").arg(tras, i.key(), visto.value(i.key()), i.value());
        return QString();
    };
    // Types into the form behind the button. Meanwhile the colleague renames the car, if it is
    // stored and not locked, and the refresh runs with both forms open. Then it accepts or
    // cancels.
    const auto enMas = [&](QWidget* ventana, const QString& texto, bool acepta) {
        auto* hijo = ventana->findChild<ZCPVControlFormulario*>();
        for (const char* campo : {"NOTA", "TELEFONO"}) {
            auto* editor = qobject_cast<QLineEdit*>(hijo->GetControl(Id(campo)));
            editor->selectAll();
            QTest::keyClicks(editor, texto);
        }
        QVERIFY(!hijo->GetControl(Id("ELIMINAR"))->isEnabled());
        if (m_formulario->GetDir() && !bloqueada) {
            Ficha coche = m_otro->LeeUna("VEHICULOS", "ID", codigoSuyo());
            m_otro->Bloquea(coche);
            m_otro->Modifica(coche.Pon("NAME", "C" + texto));
            m_otro->Confirma();
            GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true); // as every few seconds
            ajenos << "NAME";
        }
        qobject_cast<QAbstractButton*>(hijo->GetControl(Id(acepta ? "ACEPTAR" : "CANCELAR")))->click();
    };
    for (int paso = 0; paso < 30; ++paso) {
        const QString texto = QString("P%1").arg(paso);
        QString que;
        m_mensajes.clear();
        // Of eight draws three write a field, one each opens the other form, deletes the insurance
        // or lets the colleague write, and the last two save.
        switch (azar.bounded(8)) {
        case 0:
        case 1:
        case 2: {
            const QByteArray campo = uno(campos);
            que = "writes " + campo;
            // A plate is either the one that is taken, so that the next save is refused, or one
            // that is unique through the code and the step.
            escribe(campo, campo != "MATRICULA" ? texto : azar.bounded(2) ? tomada : codigo + texto);
            break;
        }
        case 3: {
            const bool acepta = azar.bounded(2);
            que = acepta ? "accepts more" : "cancels more";
            // The modal window blocks within Pulsa(), so its handling is set before. The popup
            // does not block and is looked for afterwards.
            if (!desplegado)
                CuandoPregunte([&](QWidget* modal) { enMas(modal, texto, acepta); });
            Pulsa("MAS");
            if (const QPointer<QWidget> ventana = desplegado ? QApplication::activePopupWidget() : nullptr) {
                enMas(ventana, texto, acepta);
                QTRY_VERIFY(!ventana->isVisible());
            }
            for (const char* campo : {"NOTA", "TABS.TALLER.TELEFONO"}) {
                if (acepta)
                    tecleado[campo] = texto;
                // Each step has a text of its own, so the editors can show it only if the other
                // form has handed it over: after accepting, and never after cancelling.
                QCOMPARE(Control<QLineEdit>(campo)->text() == texto, acepta);
            }
            // Cancelling drops what the user typed there, but not the news of the colleague: his
            // name for the car is shown, unless the user has typed one.
            if (!acepta && m_formulario->GetDir() && !bloqueada && !tecleado.contains("NAME"))
                QCOMPARE(Control<QLineEdit>("NAME")->text(), "C" + texto);
            break;
        }
        case 4:
            que = "deletes the insurance";
            // `continue` goes on with the next step of the loop; nothing was done, so there is
            // nothing to check.
            if (!Control<QWidget>("TABS.SEGURO.BORRA")->isEnabled())
                continue;
            m_formulario->ActivateSubFormulario(Id("TABS"), Id("SEGURO"));
            Pulsa("TABS.SEGURO.BORRA");
            // The insurance is deleted at once and not with the next save, so a company typed
            // before is no longer expected anywhere.
            tecleado.remove("TABS.SEGURO.COMPANIA");
            QCOMPARE(Compania(codigoSuyo()), QString("-"));
            QCOMPARE(Control<QLineEdit>("TABS.SEGURO.COMPANIA")->text(), QString());
            break;
        case 5: {
            que = "a colleague writes";
            if (!m_formulario->GetDir() || bloqueada)
                continue;
            Ficha coche = m_otro->LeeUna("VEHICULOS", "ID", codigoSuyo());
            // Without a workshop the second draw does not take place, and the colleague writes in
            // the car.
            const bool suyo = coche.Texto("TALLER").toInt() && azar.bounded(2);
            Ficha ficha = suyo ? m_otro->LeeUna("TALLERES", "ID", coche.Texto("TALLER")) : coche;
            m_otro->Bloquea(ficha);
            m_otro->Modifica(ficha.Pon(suyo ? "TELEFONO" : "NOTA", "C" + texto));
            m_otro->Confirma();
            ajenos << (suyo ? "TABS.TALLER.TELEFONO" : "NOTA");
            break;
        }
        default: {
            que = "saves";
            if (tecleado.isEmpty())
                continue;
            bool hecho = false;
            // A save may be refused for the taken plate, or once for what a colleague has changed;
            // saving again then insists. After each try what was typed must still be there, and
            // four tries have to be enough.
            for (int vez = 0; vez < 4 && !hecho; ++vez) {
                m_mensajes.clear();
                Pulsa("GUARDAR");
                hecho = m_mensajes.isEmpty();
                QCOMPARE(sigue(que + " " + m_mensajes.join('|')), QString());
                // Corrects the plate only when it is the one in the way; other refusals are
                // answered by saving again.
                if (!hecho && tecleado.value("MATRICULA") == tomada)
                    escribe("MATRICULA", codigo + texto);
            }
            QVERIFY2(hecho, qPrintable(m_mensajes.join('|')));
            const auto visto = seVe(), suyo = guardado();
            for (const char* campo : campos)
                if (tecleado.contains(campo) || !ajenos.contains(campo))
                    QCOMPARE(campo + (' ' + visto.value(campo)), campo + (' ' + suyo.value(campo)));
            tecleado.clear();
        }
        }
        QCOMPARE(sigue(que), QString());
    }
    // The last texts may not be stored; they are dropped before the dialog goes.
    m_formulario->DescartaCambios();
}

QTEST_MAIN(tst_lo_que_extiende)
#include "tst_lo_que_extiende.moc"
