#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Subcontrol.h"
#include "core/kinds/TablaEstructura.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QStackedWidget>
#include <QTabWidget>

Q_DECLARE_METATYPE(Paso)

/// What a form shows beside its record is of that record and of nobody else, and what can be typed there is stored.
/// Vehicles may have an insurance, their repairs a guarantee.
class tst_lo_que_extiende : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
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

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    static void PonTablas(const Solucion& solucion);
    ZCMapObjeto* Formulario(const QByteArray& id, const char* tabla);
    static ZCMapObjeto* Pon(ZCMapObjeto* formulario, EMITipoControl, const char* id, const char* contenido,
                            const QRect& lugar);
    /// A form with a name and one page, on an extension table or, with `flags`, on a record-extension.
    void CreaConPagina(const QByteArray& id, const char* tabla, const char* extension, EMITipoControl contenedor,
                       int flags);
    zdir Vehiculo(const QString& codigo, bool conSeguro = false);
    QString Compania(const QString& codigo) const;

    ZCMapCaja* m_caja = nullptr;
};

void tst_lo_que_extiende::PonTablas(const Solucion& solucion)
{
    Tabla talleres(solucion.datos, "TALLERES", "Talleres", "Taller");
    talleres.Codigo("Número", gclSiguiente, 4);
    talleres.Texto("NAME", "Nombre", 32);
    talleres.Texto("TIPO", "Tipo", 4).Inicial("\"A\"");
    talleres.Indice("ID", "Número", tiClaveUnica, {"ID"});
    Tabla vehiculos(solucion.datos, "VEHICULOS", "Coches", "Coche");
    vehiculos.Codigo("Número", gclSiguiente, 4);
    vehiculos.Texto("NAME", "Nombre", 32);
    vehiculos.Enlace("TALLER", "Taller", "TALLERES");
    vehiculos.Indice("ID", "Número", tiClaveUnica, {"ID"});
    vehiculos.Indice("NAME", "Nombre", tiAceptaRepetidas, {"NAME"});
    // Two cars meet.
    Tabla golpes(solucion.datos, "GOLPES", "Golpes", "Golpe");
    golpes.Codigo("Número", gclSiguiente, 4);
    golpes.Enlace("QUIEN", "Quién", "VEHICULOS");
    golpes.Enlace("CONTRA", "Contra quién", "VEHICULOS");
    golpes.Enlace("TRAS", "Tras otro", "GOLPES");
    golpes.Indice("ID", "Número", tiClaveUnica, {"ID"});
    golpes.Indice("CONTRA", "Contra quién", tiAceptaRepetidas, {"CONTRA"});
    SetNumeroClavesIndice(golpes.Indice("AMBOS", "Los dos", tiMultiplesClaves, {"QUIEN", "CONTRA"}), 2);
    Tabla partes(solucion.datos, "PARTES", "Partes", "Parte", "VEHICULOS");
    partes.Codigo("Número", gclSiguiente, 4);
    partes.Texto("NAME", "Avería", 32);
    partes.Indice("ID", "Número", tiClaveUnica, {"ID"});
    Tabla seguros = Tabla::Extension(solucion.datos, "SEGUROS", "Seguros", "Seguro", "VEHICULOS");
    seguros.Texto("COMPANIA", "Compañía", 32);
    seguros.Simple("VENCE", "Vence", tcFecha).Inicial("today()+365");
    seguros.Texto("NOTA", "Nota", 32).Inicial("\"R-\"+#ID.NAME");
    Tabla garantias = Tabla::Extension(solucion.datos, "GARANTIAS", "Garantías", "Garantía", "PARTES");
    garantias.Texto("COMPANIA", "Taller", 32);
}

void tst_lo_que_extiende::initTestCase()
{
    const QString motivo = Arranca(this, &PonTablas);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
}

ZCMapObjeto* tst_lo_que_extiende::Formulario(const QByteArray& id, const char* tabla)
{
    ZCMapObjeto* formulario =
        Nuevo(m_caja, moFormulario, id.constData(), id.constData(), Busca(m_caja, moTabla, tabla));
    SetAnchoFormulario(formulario, 600);
    SetAltoFormulario(formulario, 400);
    return formulario;
}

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

void tst_lo_que_extiende::CreaConPagina(const QByteArray& id, const char* tabla, const char* extension,
                                        EMITipoControl contenedor, int flags)
{
    ZCMapObjeto* pagina = Formulario(id + 'P', extension);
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
        for (const ZCMapObjeto* campo : GetSubObjetos(base, moCampo)) {
            if (GetTipoCampoPuntero(campo) != cpMaestroExtension || GetIDTablaEnlazada(campo) != suya)
                continue;
            ficha = formulario->NewObjeto(moFichaExtension);
            SetCampoPunteroFichaExtension(ficha, campo->GetIdentificador());
            SetFlagsAltaFichaExtension(ficha, flags);
            SetFlagsModificacionFichaExtension(ficha, flags);
        }
        QVERIFY(ficha);
    }
    ZCMapObjeto* control = Pon(formulario, contenedor, "TABS", "", {10, 50, 400, 250});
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

zdir tst_lo_que_extiende::Vehiculo(const QString& codigo, bool conSeguro)
{
    Ficha nuevo = m_otro->Nueva("VEHICULOS");
    m_otro->Agrega(nuevo.Pon("ID", codigo).Pon("NAME", "Furgón"));
    if (conSeguro) {
        Ficha seguro = m_otro->Nueva("SEGUROS");
        m_otro->Agrega(seguro.Pon("ID", codigo).Pon("COMPANIA", "Antes"));
    }
    m_otro->Confirma();
    return nuevo.GetRegistro().GetDir();
}

/// "-" without an insurance.
QString tst_lo_que_extiende::Compania(const QString& codigo) const
{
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
    for (const auto& [nombre, contenedor] : contenedores)
        for (const bool existe : {false, true}) {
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
    for (int i = 0; i < 8; ++i) {
        QTest::keyClick(qApp->focusWidget(), Qt::Key_Tab);
        alcanzado = alcanzado || qApp->focusWidget() == editor;
        if (qApp->focusWidget() == editor)
            QTest::keyClicks(editor, "Ahora");
    }
    if (escribe)
        QVERIFY(alcanzado);
    QTest::mouseClick(editor, Qt::LeftButton);
    QTest::keyClicks(qApp->focusWidget(), "!");
    Pulsa("GUARDAR");
    QCOMPARE(m_mensajes.join('|'), QString());
    const QString antes = existe ? "Antes" : "-";
    QCOMPARE(Compania(codigo) != antes, escribe);
    QCOMPARE(editor->text(), antes == "-" && !escribe ? QString() : Compania(codigo));
}

void tst_lo_que_extiende::unaPaginaDetrasDeOtraNoSeAlcanza()
{
    CreaConPagina("DETRAS", "VEHICULOS", "SEGUROS", ctPilaDeFormularios, -1);
    ZCMapObjeto* primera = Formulario("DELANTE", "VEHICULOS");
    Pon(primera, ctEdicionAlfabetica, "OTRA", "#NAME", {10, 10, 200, 24});
    ZCMapObjeto* pila = m_caja->GetObjeto(moFormulario, Id("DETRAS"))->GetObjeto(moControl, Id("TABS"));
    ZCMapObjeto* sub = pila->InsertNewObjeto(moSubcontrol, 0);
    sub->SetIdentificadorOnly(Id("PRIMERA"), true);
    SetFormularioSubcontrol(sub, primera->GetFullID());
    const auto dialogo = Abre("DETRAS", "VEHICULOS", Vehiculo("45", true));
    QVERIFY(dialogo);
    auto* editor = Control<QLineEdit>("TABS.SUYA.COMPANIA");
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
    CreaConPagina("INICIALES", "VEHICULOS", "SEGUROS", ctSeparadorDeFormularios, extAlta);
    const zdir n = Vehiculo("50");
    {
        const auto dialogo = Abre("INICIALES", "VEHICULOS", n);
        QVERIFY(dialogo);
        QCOMPARE(Control<QLineEdit>("TABS.SUYA.NOTA")->text(), QString("R-Furgón"));
        QVERIFY(!m_formulario->SeHaTecleado());
        Teclea("NOMBRE", "Camion");
        Pulsa("GUARDAR");
        QCOMPARE(m_otro->LeeUna("VEHICULOS", "ID", "50").Texto("NAME"), QString("Camion"));
        QCOMPARE(Compania("50"), QString("-"));
        // What is typed stays as it was typed, whatever the initial content reads.
        Teclea("TABS.SUYA.NOTA", "Mia");
        Pulsa("GUARDAR");
    }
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
    QCOMPARE(m_otro->Lee("TALLERES", "ID").size(), 0);
    Teclea("SUYO", "Uno");
    Pulsa("GUARDAR");
    QCOMPARE(m_otro->Lee("TALLERES", "ID").size(), 1);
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
    const QString vehiculo = flags < 0 ? "61" : "60";
    Vehiculo(vehiculo);
    QVector<zdir> partes;
    for (const char* averia : {"Una", "Otra"}) {
        Ficha parte = m_otro->Nueva("PARTES");
        m_otro->Agrega(parte.Pon("COCHE", vehiculo).Pon("NAME", averia));
        partes << parte.GetRegistro().GetDir();
    }
    Ficha garantia = m_otro->Nueva("GARANTIAS");
    m_otro->Agrega(garantia.Pon("VEHICULOS", vehiculo).Pon("ID", "2").Pon("COMPANIA", "Taller Dos"));
    m_otro->Confirma();
    const auto dialogo = Abre(id.constData(), "PARTES", partes.first());
    QVERIFY(dialogo);
    auto* tabs = Control<QTabWidget>("TABS");
    QCOMPARE(tabs->isTabEnabled(0), flags >= 0);
    if (flags >= 0) {
        Teclea("TABS.SUYA.COMPANIA", "Taller Uno");
        Pulsa("GUARDAR");
        QCOMPARE(Control<QLineEdit>("TABS.SUYA.COMPANIA")->text(), QString("Taller Uno"));
    }
    m_formulario->SetDir(partes.last());
    QVERIFY(tabs->isTabEnabled(0));
    QCOMPARE(Control<QLineEdit>("TABS.SUYA.COMPANIA")->text(), QString("Taller Dos"));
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
    if (!todo)
        Teclea("NOMBRE", "Camion");
    Teclea("TABS.SUYA.COMPANIA", "Ahora");
    Ficha suya = m_otro->LeeUna(todo ? "VEHICULOS" : "SEGUROS", "ID", codigo);
    m_otro->Bloquea(suya);
    m_otro->Elimina(suya);
    m_otro->Confirma();
    Pulsa("GUARDAR");
    QCOMPARE(m_mensajes.size(), 1);
    if (todo) { // whoever gets the code next begins without any
        Pulsa("GUARDAR");
        QCOMPARE(m_mensajes.size(), 2);
        QCOMPARE(Compania(codigo), QString("-"));
        m_formulario->DescartaCambios();
        return;
    }
    Pulsa("GUARDAR");
    QCOMPARE(m_mensajes.size(), 1);
    QCOMPARE(m_otro->LeeUna("VEHICULOS", "ID", codigo).Texto("NAME"), QString("Camion"));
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
    const QString codigo = QString::number(90 + flags);
    const QByteArray id = "SE_VA" + codigo.toLatin1();
    CreaConPagina(id, "VEHICULOS", "SEGUROS", ctSeparadorDeFormularios, flags);
    if (flags >= 0)
        SetFlagsBajaFichaExtension(
            m_caja->GetObjeto(moFormulario, Id(id.constData()))->GetObjetoEn(moFichaExtension, 0), flags);
    const auto dialogo = Abre(id.constData(), "VEHICULOS", Vehiculo(codigo, true));
    QVERIFY(dialogo);
    Pulsa("ELIMINAR");
    QCOMPARE(m_mensajes.join('|'), QString());
    QCOMPARE(m_otro->Lee("VEHICULOS", "ID", codigo).size(), 0);
    QCOMPARE(Compania(codigo), QString("-"));
}

void tst_lo_que_extiende::unaNuevaEsDeQuienDiceSuLista_data()
{
    QTest::addColumn<int>("codigo");
    QTest::addColumn<Paso>("carga");
    QTest::addColumn<QString>("enlaces");
    QTest::newRow("plurales") << 90 << Paso{ciCargarHistorico, {"GOLPES_CONTRA"}, {}} << ",%1,";
    QTest::newRow("lista") << 92 << Paso{ciCargarLista, {"GOLPES", "CONTRA", "#ID"}, {}} << ",%1,";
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
    m_otro->Agrega(antes.Pon("CONTRA", suyo));
    m_otro->Confirma();
    const QByteArray id = "CON_GOLPES_" + suyo.toLatin1();
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, id.constData(), "Golpes", Busca(m_caja, moTabla, "VEHICULOS"));
    SetTipoOrigenProceso(proceso, odFicha);
    SetTablaDestinoProceso(proceso, Ref(m_caja, moTabla, "GOLPES"));
    SetTipoDestinoProceso(proceso, odLista);
    carga.bloque = {{ciAddListaSalida, {}, {}}};
    PonPasos(proceso, {carga});
    ZCMapObjeto* formulario = Formulario(id, "VEHICULOS");
    Pon(formulario, ctEdicionAlfabetica, "CODIGO", "#ID", {10, 10, 200, 24});
    SetIdObjetosControl(Pon(formulario, ctVistaDeDatos, "GOLPES", "", {10, 50, 400, 250}),
                        {Total(proceso), Total(Rejilla(m_caja, id.constData(), "Golpes", "GOLPES", nullptr,
                                                       {{"#ID", "Número", 100}}))});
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
        lista->setCurrentSelect(0);
        QCOMPARE(nueva(false), QString(enlaces).replace("%1", suyo));
        QCOMPARE(nueva(true),
                 QString(enlaces).replace("%1", suyo)); // by a command of the list, which is on another one
    }
    const auto dialogo = Abre(id.constData(), "VEHICULOS", 0);
    QVERIFY(dialogo);
    m_formulario->SetSoloEdicion(true); // whoever has opened it stores the record later
    QCOMPARE(nueva(false), QString("no"));
    QVERIFY2(m_mensajes.size() == 1 && m_mensajes.first().contains("no sería de nadie"),
             qPrintable(m_mensajes.join('|')));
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
    QCOMPARE(m_otro->Lee("TALLERES", "ID").last().Texto("NAME"), QString("Otro"));
    QCOMPARE(Control<QLineEdit>("TABS.SUYA.COMPANIA")->text(), QString("Ahora"));
    Pulsa("GUARDAR");
    QCOMPARE(Compania("95"), QString("Ahora"));
    QCOMPARE(m_mensajes.join('|'), QString());
}

QTEST_MAIN(tst_lo_que_extiende)
#include "tst_lo_que_extiende.moc"
