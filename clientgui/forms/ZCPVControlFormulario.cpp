/*
 * Shows one record in a form and keeps record, controls, lock and embedded views in step.
 * InitProcesador or InitSubFormulario gives it a processor and ends in InitBasico, which makes and
 * fills the controls. Later SetDir moves to another record, while RefrescaFicha merges what others
 * have written into the one shown; both then fill the controls again. Forms nested on the same
 * record leave refreshing to the outermost one, found by GetFormularioPrincipal, which also
 * carries the flags that say the form is out of date.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"

#include "basegui/drawing/ZCDrawer.h"
#include "basegui/editors/ZCEditorPopup.h"
#include "clientgui/runner/CampoEnUso.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/RespuestasAlCerrar.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/TurnoDeReloj.h"
#include "clientgui/session/DiarioTransaccion.h"
#include "clientgui/session/LecturasRechazadas.h"
#include "clientgui/session/records/CaminoCampo.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Control.h"
#include "core/kinds/LoEscrito.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/Mezcla.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Lectura.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/widgets/SelectAllText.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "devgui/widgets/formularios/ZCMapFormularioControles.h"

#include <QApplication>
#include <QComboBox>
#include <QDialog>
#include <QHBoxLayout>
#include <QLabel>
#include <QPainter>
#include <QPushButton>
#include <QScopedValueRollback>
#include <QShowEvent>
#include <QTimer>

// Runs while static objects are initialised, so objects of kind moFormulario get this view without
// other code having to name the class.
static const RegistraVista registraFormulario({moFormulario}, [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
    return new ZCPVControlFormulario(padre);
});

ZCPVControlFormulario::ZCPVControlFormulario(QWidget* padre) : ZCPVControl(DataViewForm, padre)
{
    setBackgroundRole(QPalette::Window);
    setAutoFillBackground(true);
    setFrameShape(QFrame::StyledPanel);
    // Neither Tab nor a click gives the form itself the keyboard; what reaches it through setFocus
    // is passed on by focusInEvent.
    setFocusPolicy(Qt::NoFocus);
    // Within another view it stays.
    connect(this, &ZCPVControl::aceptado, this,
            [this] { m_seCierra = !m_sinCerrar && !m_soloEdicion && !GetParentPVC(); });
    // m_sinCerrar and m_soloEdicion hold back the closing after accepting, not the one after
    // cancelling.
    connect(this, &ZCPVControl::cancelado, this, [this] { m_seCierra = !GetParentPVC(); });
    // The editor of a cell goes with its row: who comes back goes on in the list all the same.
    connect(qApp, &QApplication::focusChanged, this, [this](QWidget*, QWidget* ahora) {
        // ahora is null when the application loses the keyboard. That ends here too, so
        // m_conTeclado still knows the last control when it comes back.
        if (ahora == this || !isAncestorOf(ahora))
            return;
        QWidget* antes = GetCampoEnUso(this);
        // A press on a button moves the keyboard there before the click is handled. The field in
        // use until then is noted if it lies in the main form; a change of focus of another kind
        // clears the note.
        const bool pulsa = QApplication::mouseButtons() & Qt::LeftButton && qobject_cast<QAbstractButton*>(ahora);
        AnotaAntesDePulsar(pulsa && GetFormularioPrincipal()->isAncestorOf(antes) ? antes : nullptr);
        // Climbs to the direct child of this form, so that a line edit or a cell deep inside
        // stands for its whole control. It ends because isAncestorOf has held above.
        while (ahora->parentWidget() != this)
            ahora = ahora->parentWidget();
        m_conTeclado = ahora;
    });
}

ZCPVControlFormulario::~ZCPVControlFormulario()
{
    // Pages work on the record of this form: they go first.
    m_llenando = true;
    // Left to Qt, the widgets would go in the base destructor, when the members of this class no
    // longer exist. m_llenando is up meanwhile, so a signal from a dying widget is not taken for
    // input.
    for (ControlDeFormulario& c : m_controles)
        delete c.widget;
    CloseBloqueoDuro();
    // There is none if the form was never started or CreaProcesadorSubFormulario gave null.
    if (!m_procesador)
        return;
    // Takes back what InitProcesador has switched on, for an object in memory lives on after the
    // form.
    if (m_procesador->m_bObjetoMemoria && GetFicha())
        GetFicha()->SetLimpiaMaestrosDependientes(false); // it leaves the form
    SueltaRaiz();
    LiberaProcesador(m_procesador);
}

// Start of a form that stands by itself; nested ones come through InitSubFormulario. It fails for
// a processor of lists, without the hard lock, or where InitBasico fails. The processor is already
// kept by then, so the destructor releases it in these cases too.
bool ZCPVControlFormulario::InitProcesador(ZCProcesador* procesador)
{
    m_procesador = procesador;
    if (procesador->m_eOrigen == odLista)
        return false;
    if (ZCFicha* ficha = GetFicha()) {
        m_nueva = !GetDir();
        // A link that no longer fits its parent would lead to a record of another one.
        ficha->SetLimpiaMaestrosDependientes(true);
        if (!OpenBloqueoDuro())
            return false;
    }
    return InitBasico();
}

// Chooses the processor of a form or QML form within this one. Without an origin, or if the outer
// processor has no record, it gets one without origin. On the same table it gets a duplicate on
// the same record. On an extension of that table it works on the extension record. Another table
// is refused with a message and null; a missing extension record gives null without one.
ZCProcesador* ZCPVControlFormulario::CreaProcesadorSubFormulario(const ZCMapObjeto* formulario, ZCProcesador* padre,
                                                                 bool* deExtension)
{
    ZCIdentificadorRef tabla;
    const EMIOrigenDeDatos origen = formulario->GetOrigen(tabla);
    auto* deFicha = qobject_cast<ZCProcesadorFicha*>(padre);
    ZCProcesador* procesador = nullptr;
    if (!deFicha || origen == odNinguno) {
        procesador = padre->CrearProcesadorSinOrigen(formulario);
    } else if (padre->EsTuTablaOrigen(tabla)) {
        procesador = deFicha->DuplicarProcesadorConMismaFicha();
    } else {
        const ZCMapObjeto* extension = GetEstibador()->GetObjeto(moTabla, tabla);
        // The extension has to hang from the outer table itself: in a form on table A, an
        // extension of table B is refused like an unrelated table.
        if (!extension || GetTipoTabla(extension) != ttExtension ||
            !padre->EsTuTablaOrigen(GetIDTablaDatosPadre(extension))) {
            SendMensajeError((formulario->GetTipo() == moFormularioQML
                                  ? tr("El subformulario QML %1 no es de la misma tabla que el formulario principal")
                                  : tr("El subformulario %1 no es de la misma tabla que el formulario principal"))
                                 .arg(formulario->GetIdentificador().GetTexto()));
            return nullptr;
        }
        ZCFicha* ficha = GetFichaExtensionParaTablaExtension(tabla);
        if (!ficha)
            return nullptr;
        ZCProcesadorFicha* enExtension = padre->CrearProcesadorFicha(ficha);
        enExtension->SetFichaDeTrabajo(ficha);
        procesador = enExtension;
        // Is set to true and never to false, so the caller has to begin with false.
        if (deExtension)
            *deExtension = true;
    }
    procesador->InitObjetoMain(formulario);
    return procesador;
}

// The form must already stand inside its outer form, for that one makes the processor: an
// extension record is looked up among its extensions. Without an outer form, or with a processor
// of lists, it fails.
bool ZCPVControlFormulario::InitSubFormulario(const ZCMapObjeto* formulario, ZCProcesador* padre)
{
    auto* fuera = qobject_cast<ZCPVControlFormulario*>(GetParentPVC());
    if (padre->m_eOrigen == odLista || !fuera)
        return false;
    m_procesador = fuera->CreaProcesadorSubFormulario(formulario, padre, &m_deTablaExtension);
    return m_procesador && InitBasico();
}

/// Such as who has a key now: the last record of a plural link, or the next one, is another as soon as there is a new
/// one, though neither this record nor a master of it has changed.
static bool TieneEnlacesBuscados(const ZCMapObjeto* tabla)
{
    const ZCSublista campos = GetSubObjetos(tabla, moCampo);
    return std::any_of(campos.begin(), campos.end(), [](const ZCMapObjeto* campo) {
        const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
        return enlace == cpSingularPorPosicion || enlace == cpSingularPorIndice || enlace == cpHermanoContiguo;
    });
}

// Whether the path of a content touches one of the changed tables. A control without content reads
// nothing and gives false.
static bool LeeDe(const ZCFormula& formula, const ZCMapObjeto* tabla, const QSet<QString>& tablas)
{
    return !formula.isEmpty() && CaminoCampo(formula, tabla).GetTablas().intersects(tablas);
}

// The order counts. runPreInitPVC can refuse the form before a control exists, the controls are
// made before the layout places them and filled before InitEventoConnect runs, and the opening
// signals come last, when handlers find everything in place. After a false the form is unfinished
// and not to be shown as a working one.
bool ZCPVControlFormulario::InitBasico()
{
    if (!isOKIncluirFormulario())
        return false;
    m_procesador->GetProcesadorPrincipal()->m_pPlano = this;
    const ZCMapObjeto* formulario = GetFormulario();
    setGeometry(0, 0, GetAnchoFormulario(formulario), GetAltoFormulario(formulario));
    setSizePolicy(QSizePolicy::Minimum, QSizePolicy::Minimum);
    QPalette paleta = palette();
    paleta.setBrush(backgroundRole(), GetColorFondoFormulario(formulario).getColor());
    setPalette(paleta);
    initObjectName();
    if (!Puerta([this] { m_extensiones.Inicia(); })) // processes find some of them, in the transaction of the lock
        return false;
    // Nested forms need no timer, as RefrescaFicha does nothing in them and the main form brings
    // them along.
    if (!m_soloFoto && !EsSubformulario()) {
        // A process may write a thousand times while somebody looks once.
        m_porRefrescar = new QTimer(this);
        // With no interval set it fires once the event loop is free. start() on a waiting timer
        // begins anew, so a burst of writes ends in one refresh while the table names gather in
        // m_cambiadas.
        m_porRefrescar->setSingleShot(true);
        connect(GetGestorProcesadores(), &ZCGestorProcesadores::fichasCambiadas, m_porRefrescar,
                [this](const QStringList& tablas) {
                    m_cambiadas += QSet<QString>(tablas.begin(), tablas.end());
                    m_porRefrescar->start();
                });
        connect(m_porRefrescar, &QTimer::timeout, this, [this] {
            const LecturasRechazadas::Refresco refresco;
            const TurnoDeReloj turno;
            // Copied first, because RefrescaFicha empties m_cambiadas when it renews the lists.
            const QSet<QString> tablas = m_cambiadas;
            RefrescaFicha();
            bool busca = false;
            // One control that reads through a changed table is enough, in this form or one within
            // it: busca stays true once set.
            const auto mira = [&](ZCPVControlFormulario* f) {
                const ZCMapObjeto* tabla = f->GetFicha() ? f->GetFicha()->GetTabla() : nullptr;
                busca = busca ||
                        (tabla && TieneEnlacesBuscados(tabla) &&
                         std::any_of(f->m_controles.cbegin(), f->m_controles.cend(), [&](const ControlDeFormulario& c) {
                             return LeeDe(GetContenidoControl(c.objeto), tabla, tablas);
                         }));
            };
            mira(this);
            RecorreFormularios(mira);
            if (busca)
                LlenaControles(Llenado::MenosLoTecleado);
        });
    }
    if (!runPreInitPVC())
        return false;

    // Has to begin before CrearControles, since it is asked afterwards whether reading failed
    // meanwhile and why.
    const Lectura lectura;
    CrearControles();
    // It would stay without them. Of the server the session has told. Other refusals last, and would keep people out.
    const bool pasajera = lectura.FaltaServidor() || lectura.GetMotivo() == ErrorZatp::errorDiscoLectura;
    if (!EsSubformulario() && pasajera && LeFaltanVistas())
        return false;
    populateMenuTablasExtension();
    EnDisabledSubFormulariosTablasExtension();
    // A control without a widget adds a null pointer, so that positions here stay those of
    // m_controles.
    QList<QWidget*> widgets;
    for (const ControlDeFormulario& c : m_controles)
        widgets.append(c.widget);
    QMap<ZCIdentificadorPrimario, QLayout*> layouts;
    if (QLayout* layout = ZCMapFormularioControles().CreaLayoutMOFormulario(formulario, widgets, layouts))
        setLayout(layout);

    // The form around it fills its pages.
    if (!EsSubformulario())
        FichaToControles();
    ConnectActions();
    InitEventoConnect();
    if (GetFicha()) {
        // A copy of the record as it was opened. MuestraFicha renews it for another record, and
        // EmpiezaHoy when a new one starts over.
        m_alAbrir = std::make_unique<ZCRegistro>(*GetFicha()->GetRegistro());
        m_dia.Anota(*GetFicha());
    }
    emitSignalInitPVC();
    emitSignalCurrentChanged(this, -1);
    emit currentChanged(QModelIndex(), QModelIndex());
    if (!m_soloFoto)
        InitTimer(int(GetTimerFormulario(formulario)));
    return true;
}

// Looks among the parents for a form with the same definition. If A holds B and B holds A again,
// the inner A finds the outer one and shows an error in place of its controls, which ends the
// nesting. A dialog or a popup on the way ends the search with true, since the same form may open
// there again.
bool ZCPVControlFormulario::isOKIncluirFormulario()
{
    for (QWidget* w = parentWidget(); w; w = w->parentWidget()) {
        if (qobject_cast<QDialog*>(w) || qobject_cast<ZCEditorPopup*>(w))
            return true;
        auto* fuera = qobject_cast<ZCPVControlFormulario*>(w);
        if (!fuera || fuera->GetFormulario() != GetFormulario())
            continue;
        // The message is all this form will contain: InitBasico returns before making controls or
        // a layout of its own.
        auto* layout = new QHBoxLayout(this);
        auto* icono = new QLabel(this);
        icono->setPixmap(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tf_verificar, 1).pixmap(24));
        auto* texto = new QLabel(tr("Error. Formulario incluido dentro de si mismo"), this);
        QFont negrita = texto->font();
        negrita.setBold(true);
        texto->setFont(negrita);
        layout->addStretch();
        layout->addWidget(icono);
        layout->addWidget(texto);
        layout->addStretch();
        return false;
    }
    return true;
}

void ZCPVControlFormulario::CrearControles()
{
    const ZCSublista controles = GetSubObjetos(GetFormulario(), moControl);
    // Each has its place before the first is made: what it shows is looked up by number.
    m_controles.resize(size_t(controles.size()));
    for (int n = 0; n < controles.size(); ++n) {
        m_controles[size_t(n)].objeto = controles.at(n);
        m_controles[size_t(n)].tipo = GetTipoDeControl(controles.at(n));
        m_controles[size_t(n)].formulario = this;
    }
    QPushButton* aceptar = nullptr;
    bool hayDefecto = false;
    // The vector has its final size, so these references stay valid while widgets are made.
    for (ControlDeFormulario& c : m_controles) {
        CreaControl(c);
        hayDefecto |= GetDefaultControl(c.objeto);
        const int comando = GetComandoControl(c.objeto);
        // With several accepting buttons the last one made counts. It becomes the default if no
        // control is marked as such.
        if (GetTipoControl(c.objeto) == ctBoton && (comando == cmdAceptar || comando == cmdAceptarSinCerrar))
            aceptar = qobject_cast<QPushButton*>(c.widget);
    }
    if (!hayDefecto && aceptar)
        aceptar->setDefault(true);
    // Outside of a dialog a button of the automatic kind is no longer the default once the keyboard has left it.
    for (const ControlDeFormulario& c : m_controles)
        if (auto* boton = qobject_cast<QPushButton*>(c.widget); boton && boton->isDefault())
            boton->setAutoDefault(false);
}

// A name for the accessible texts. A path from a customer to its city gives "Customer, City"; if
// it ends in NAME or has just one field, "Customer" will do. Where the content is no field or
// path, or there is no record to look in, the control's own name is used.
QString ZCPVControlFormulario::GetNombreDeCampo(const ZCMapObjeto* control) const
{
    const ZCFormula& contenido = GetFormulaContenidoControl(control);
    const ZCFicha* ficha = GetFichaDelControl(GetNumeroDeControl(control));
    const bool deCampo = contenido.GetTipo() == ZCFormula::campo || contenido.GetTipo() == ZCFormula::ruta;
    if (!deCampo || !ficha || !ficha->GetTabla())
        return control->GetNombre();
    int especial = 0;
    const ZCMapObjeto* campo = ficha->GetTabla()->GetObjeto(moCampo, contenido.GetCampos().value(0));
    const ZCMapObjeto* final = GetCampoFormula(contenido, ficha->GetTabla(), especial);
    if (!campo)
        return control->GetNombre();
    // The name of a linked record stands for the record.
    return !final || final == campo || final->GetIdentificador() == ZCIdentificadorPrimario("NAME")
               ? campo->GetNombre()
               : QStringLiteral("%1, %2").arg(campo->GetNombre(), final->GetNombre());
}

// crea makes the widget and may set c.editor, then come the general attributes, then ajusta, which
// can therefore override them, and at last names, menus and filters, which need the editor. A
// control without a type, or for which crea gives null, keeps a null widget, so others have to
// test for that.
void ZCPVControlFormulario::CreaControl(ControlDeFormulario& c)
{
    if (!c.tipo || !c.tipo->crea)
        return;
    QWidget* widget = c.tipo->crea(*this, c);
    c.widget = widget;
    if (!widget)
        return;
    if (!c.editor)
        c.editor = widget;
    // False just for a control that has a writer but is not to be stored; kinds that only show
    // count as true.
    c.guarda = !c.tipo->escribe || GuardaLoEscritoControl(c.objeto);
    {
        // A dial moves into its range, and nobody has turned it.
        const QScopedValueRollback<bool> llenando(m_llenando, true);
        ZCMapFormularioControles().AplicaAtributosControl(c.objeto, widget);
        if (c.tipo->ajusta)
            c.tipo->ajusta(*this, c);
    }
    widget->setObjectName(c.objeto->GetIdentificador().GetTexto());
    // For screen readers: the label beside it is a control of its own.
    if (c.tipo->escribe && !qobject_cast<QAbstractButton*>(c.editor))
        for (QWidget* campo : {widget, c.editor.data()})
            if (campo->accessibleName().isEmpty())
                campo->setAccessibleName(GetNombreDeCampo(c.objeto));
    // A choice is called like what is chosen.
    if (c.tipo->escribe && qobject_cast<QComboBox*>(c.editor)) {
        // With the tool tip "Choose one" on the field Colour this gives "Colour. Choose one", and
        // without a tool tip just "Colour".
        const QString ayuda = c.editor->toolTip();
        c.editor->setAccessibleDescription(GetNombreDeCampo(c.objeto) + (ayuda.isEmpty() ? ayuda : ". " + ayuda));
    }
    if (GetTipoMenuContextoControl(c.objeto) == mcNinguno)
        c.editor->setContextMenuPolicy(Qt::NoContextMenu);
    else if (GetTipoMenuContextoControl(c.objeto) == mcPersonalizado)
        CreaMenuContexto(c);
    // Otherwise turning the wheel over a control while scrolling the form would give it the
    // keyboard.
    if (widget->focusPolicy() == Qt::WheelFocus)
        widget->setFocusPolicy(Qt::StrongFocus);
    // Keys go to the inner editor and not to the widget around it, so both are filtered; the test
    // keeps one that is both from being handed over twice.
    FiltraEventos(widget);
    if (c.editor != widget)
        FiltraEventos(c.editor);
}

// Null until there is a processor. Qt may ask for a size or paint before that, so sizeHint and
// paintEvent test for it.
const ZCMapObjeto* ZCPVControlFormulario::GetFormulario() const
{
    return m_procesador ? m_procesador->m_pMOMain : nullptr;
}

// Null without a processor and with one that is not for a record, so callers have to be ready for
// a form without a record.
ZCFicha* ZCPVControlFormulario::GetFicha() const
{
    const auto* deFicha = qobject_cast<ZCProcesadorFicha*>(m_procesador);
    return deFicha ? deFicha->GetFicha() : nullptr;
}

// 0 means either no record or one not saved yet; where this matters GetFicha has to be asked too.
zdir ZCPVControlFormulario::GetDir() const { return GetFicha() ? GetFicha()->GetRegistro()->GetDir() : 0; }

QString ZCPVControlFormulario::GetNombreSingularTablaFicha() const
{
    return GetFicha() ? GetNombreSingularTabla(GetFicha()->GetTabla()).GetCurrentString(true) : QString();
}

QString ZCPVControlFormulario::GetNombreTablaFicha() const
{
    return GetFicha() ? GetFicha()->GetTabla()->GetNombre() : QString();
}

bool ZCPVControlFormulario::HaCambiadoFicha() const
{
    return GetFicha() && GetFicha()->GetRegistro() && GetFicha()->GetRegistro()->HaCambiado();
}

// Being inside another form is not enough. Both must have the same kind of origin, and with
// records the outer form must hold this very record, as its own or as an extension. A form on some
// other record counts as a main form, with its own refreshing.
bool ZCPVControlFormulario::EsSubformulario() const
{
    auto* padre = qobject_cast<ZCPVControlFormulario*>(GetParentPVC());
    if (!padre || !padre->m_procesador || !m_procesador || padre->m_procesador->m_eOrigen != m_procesador->m_eOrigen)
        return false;
    return m_procesador->m_eOrigen == odNinguno ||
           (m_procesador->m_eOrigen == odFicha && padre->TienesLaFicha(GetFicha()));
}

ZCPVControlFormulario* ZCPVControlFormulario::GetFormularioPrincipal()
{
    ZCPVControlFormulario* formulario = this;
    // The cast needs no test: EsSubformulario is true only if the parent is a form of this class.
    while (formulario->EsSubformulario())
        formulario = static_cast<ZCPVControlFormulario*>(formulario->GetParentPVC());
    return formulario;
}

bool ZCPVControlFormulario::TienesLaFicha(ZCFicha* ficha) const
{
    // One record may be loaded in two objects, so table and number count where the pointers
    // differ.
    const auto misma = [ficha](const ZCFicha* otra) {
        return otra && (otra == ficha || (otra->GetTabla() == ficha->GetTabla() &&
                                          otra->GetRegistro()->GetDir() == ficha->GetRegistro()->GetDir()));
    };
    if (!ficha)
        return false;
    if (misma(GetFicha()))
        return true;
    const QList<ZCFicha*> extensiones = m_extensiones.GetSuyas();
    return std::any_of(extensiones.cbegin(), extensiones.cend(), misma);
}

QList<ZCFicha*> ZCPVControlFormulario::GetFichasEnMano()
{
    return GetFicha() ? ZCPVControl::GetFichasEnMano() + m_extensiones.GetTodas() : QList<ZCFicha*>();
}

// The other objects in the main form that hold the same record. A record not saved yet has number
// 0, by which nothing can be matched, so the list is empty.
QList<ZCFicha*> ZCPVControlFormulario::GetRepetidas(const ZCFicha& ficha)
{
    QList<ZCFicha*> repetidas;
    const zdir n = ficha.GetRegistro()->GetDir();
    for (ZCFicha* otra : n ? GetFormularioPrincipal()->GetFichasEnMano() : QList<ZCFicha*>())
        if (otra != &ficha && otra->GetTabla() == ficha.GetTabla() && otra->GetRegistro()->GetDir() == n &&
            !repetidas.contains(otra))
            repetidas.append(otra);
    return repetidas;
}

void ZCPVControlFormulario::EscribeEnRepetidas(ZCFicha& ficha, const std::function<void(ZCFicha&)>& escribe)
{
    const zdir n = ficha.GetRegistro()->GetDir();
    // Gathered before the first write, which may change links and with them the records at hand.
    const QList<ZCFicha*> repetidas = GetRepetidas(ficha);
    escribe(ficha);
    for (ZCFicha* otra : repetidas)
        if (otra->GetRegistro()->GetDir() == n) // a link of the first may lead to another one by now
            escribe(*otra);
}

// A number out of range, such as -1, stands for the form itself and gives its record. A control on
// an extension table gives that record, which may be null.
ZCFicha* ZCPVControlFormulario::GetFichaDelControl(int n) const
{
    if (n < 0 || size_t(n) >= m_controles.size())
        return GetFicha();
    const ZCMapObjeto* extension = GetMapFichaExtensionControl(m_controles[size_t(n)].objeto);
    return extension ? GetFichaExtension(extension) : GetFicha();
}

void ZCPVControlFormulario::EmpiezaNueva(ZCFicha& ficha)
{
    ficha.Init();
    ficha.InitContenidos();
    // What is begun on an empty list belongs where that stands.
    if (GetParentPVC() && GetParentPVC()->EsTipoLista())
        EnlazaConAlrededor(ficha, false);
}

// Moves to record dir, or begins a new one if dir is 0. First people are asked about what they
// have typed, then a handler may refuse, and after that the record is read, locked and shown. A
// refusal on the way leaves the old record in the form.
void ZCPVControlFormulario::SetDir(zdir dir)
{
    ZCFicha* ficha = GetFicha();
    if (m_guardaDuena) // and itself behind that
        return;
    if (!m_soloFoto && dir && dir == GetDir() && SeHaTecleado()) {
        Refrescar(); // what is typed stays
        return;
    }
    // Noted now, since the questions or a handler may end the lock. If the form then stays on its
    // record, this tells that a lock has to be taken again.
    const bool bloqueada = bool(m_bloqueo);
    RespuestasAlCerrar respuestas;
    if (!m_soloFoto && (!PreguntaSiDeja(respuestas, false) || !respuestas.Cumple()))
        return;
    bool acepta = true;
    if (GetDir() && !m_soloFoto)
        emitSignalPreCurrentChanged(this, &acepta);
    if (!acepta && bloqueada && !m_bloqueo)
        Puerta([this] { OpenBloqueoDuro(); }); // it stays, and people write on
    if (!acepta)
        return;
    // If Puerta gives false, the controls are not filled again and go on showing what they had.
    if (ficha && !Puerta([&] {
            if (!dir)
                return EmpiezaNueva(*ficha);
            // A record that somebody has deleted would leave an empty one, ready to be added.
            const ZCRegistro anterior(*ficha->GetRegistro());
            const Lectura lectura; // of what the server refuses the session tells
            // The copy is put back, and its links are checked again so that the masters belong to
            // the restored fields. The message comes just when reading was complete, for otherwise
            // the record may exist and merely be out of reach.
            if (!ficha->Leer(dir)) {
                *ficha->GetRegistro() = anterior;
                ficha->CheckAllFichasMaestros();
                if (!m_soloFoto && lectura.Completa())
                    GetGestorMensajes()->Send(tr("La ficha de %1 ya no existe.").arg(GetNombreTablaFicha()),
                                              ZCGestorMensajes::Aviso);
            }
            OpenBloqueoDuro();
        }))
        return;
    MuestraFicha(true);
    MarcaValor();
}

// Selects the value in the focused field if that lies in this form, so that typing replaces the
// value of the new record.
void ZCPVControlFormulario::MarcaValor()
{
    if (QWidget* conTeclado = window()->focusWidget(); isAncestorOf(conTeclado))
        selectAllText(conTeclado);
}

// otra says that another record has come into the form; otherwise the same one is shown again.
// What belonged to the old record is dropped, and copy, day, extensions and pages are renewed,
// before a control is filled.
void ZCPVControlFormulario::MuestraFicha(bool otra)
{
    ZCFicha* ficha = GetFicha();
    if (ficha && otra) {
        OlvidaLoDeOtra();
        m_nueva = !GetDir();
        m_alAbrir = std::make_unique<ZCRegistro>(*ficha->GetRegistro());
        m_dia.Anota(*ficha);
        // Extensions come before pages, since a page may stand on the record of an extension.
        Puerta([this] {
            m_extensiones.Renueva();
            LeeExtensiones();
            RenuevaPaginas();
        });
    }
    FichaToControles();
    // Pages on this record have been filled with it; embedded views show others.
    for (size_t n = 0; n < m_controles.size(); ++n)
        RecalculaControlPVC(int(n));
    if (ficha)
        RecorreFormularios([ficha](ZCPVControlFormulario* pagina) { pagina->onDirChangedFichaExtension_Aux(ficha); });
    // Told last, so that handlers who look at controls or pages find the new record there.
    emitSignalCurrentChanged(this, -1);
    emit currentChanged(QModelIndex(), QModelIndex());
}

// The own record goes first, so that views which depend on it are refreshed with its new values.
void ZCPVControlFormulario::Refrescar()
{
    RefrescaFicha();
    RecorreVistas([](ZCPVControl* hija) { hija->Refrescar(); });
}

// Brings in what others have written and keeps what is typed here. It first tries to regain a
// pending lock, then reads the record a second time and merges the two, follows masters and
// extensions, fills the controls if something is new, and renews the lists. In a nested form it
// does nothing, since the record is refreshed by the main form.
void ZCPVControlFormulario::RefrescaFicha()
{
    ZCFicha* ficha = GetFicha();
    if (EsSubformulario())
        return;
    if (m_porRefrescar) // what others have changed is told to all views, too
        m_porRefrescar->stop();
    Puerta([&] {
        // Who has typed since it lost its lock has to hear of collisions.
        if (m_bloqueo.EstaPendiente() && !HaCambiadoFicha()) {
            // A lock that exists is renewed for this record; without one a new lock is opened.
            if (m_bloqueo)
                BloqueaOtraVez({ficha});
            else
                OpenBloqueoDuro();
        }
        // Still no lock: nothing is merged and m_vieja stays as it was, so a later refresh tries
        // again.
        if (m_bloqueo.EstaPendiente() && !HaCambiadoFicha())
            return;
        // cambiada means that the controls have to be filled, escrita that the record itself has
        // got other values, which the lists must know. A form already out of date begins with the
        // first one true.
        bool cambiada = m_vieja, escrita = false;
        // Nobody has written in the transaction that keeps it from everybody else.
        const bool comoSeBloqueo = !m_vieja && m_bloqueo && !m_bloqueo->EstaPerdida() &&
                                   !DiarioTransaccion::HaEscrito(GetTransaccionEnCurso()) &&
                                   GetResidenciaTabla(ficha->GetTabla()) != rtMemoria;
        if (GetDir() && !comoSeBloqueo) {
            const Lectura lectura;
            // Reads into a second record, because reading into ficha would overwrite what has been
            // typed.
            const std::unique_ptr<ZCProcesadorFicha> otro(m_procesador->CrearProcesadorFicha(ficha));
            const bool leida = otro && otro->GetFicha()->Leer(GetDir());
            if (!leida) { // one that is gone is not waited for
                // After an incomplete read the form stays out of date and is tried again. After a
                // complete one the record is gone, and waiting would not help.
                m_vieja = !lectura.Completa();
                return;
            }
            // The bytes before and after the merge tell whether it changed something. If not, the
            // links need no check.
            const QByteArray antes = ficha->GetRegistro()->GetBuffer();
            // A locked record is written by nobody but this form, and the views beside it.
            const auto mezcla =
                m_bloqueo && !DiarioTransaccion::EscritaAlLado(*ficha) ? &MezclaCambios : &MezclaAlEscribir;
            AlMezclar([&] { mezcla(*ficha->GetRegistro(), *otro->GetFicha()->GetRegistro()); });
            if (antes != ficha->GetRegistro()->GetBuffer()) {
                ficha->CheckAllFichasMaestros();
                cambiada = escrita = true;
            }
        }
        auto* suya = qobject_cast<ZCClientFicha*>(ficha);
        // The call stands left of the || because it has to run even if cambiada is already true;
        // the other way round it would be skipped.
        cambiada = (suya && suya->RefrescaMaestros()) || cambiada;
        // TomaNuevas comes first for the same reason: new extensions must be taken even when the
        // form is filled anyway.
        if (m_extensiones.TomaNuevas() || cambiada)
            MuestraLoNuevo();
        // What it adds up may have got more records.
        const bool viejas = std::exchange(m_listasViejas, false);
        if (ficha)
            RenuevaListas(std::exchange(m_cambiadas, {}), escrita || viejas, viejas);
    });
}

// Marks the main form, also when called on a nested one, as refreshing happens there. listas adds
// up: a later call with false does not take back an earlier true.
void ZCPVControlFormulario::Envejece(bool listas)
{
    ZCPVControlFormulario* principal = GetFormularioPrincipal();
    principal->m_vieja = true;
    principal->m_listasViejas |= listas;
}

void ZCPVControlFormulario::MuestraLoNuevo()
{
    constexpr int msMirar = 300; // nobody decides faster by what he sees
    // Taken down before filling, so that a mark set meanwhile is not lost.
    const bool vieja = std::exchange(m_vieja, false);
    // Cleared here and asked after filling, to learn whether a control was given something new.
    m_haPuesto = false;
    LlenaControles(Llenado::MenosLoTecleado);
    if (!vieja || !m_haPuesto)
        return;
    // What was out of date has just changed before somebody's eyes. For 300 ms EstaAlDia says no,
    // so a click meant for the old values does not act on the new ones.
    m_sinMirar = true;
    QTimer::singleShot(msMirar, this, [this] { m_sinMirar = false; });
}

// Starts a record not saved yet over for the present day, and fills the controls again. False
// means not now: a handler is running, something is being written, or reading was incomplete, so
// it can be tried again later. Where the form has nothing to do with this, such as a nested one,
// the answer is true.
bool ZCPVControlFormulario::EmpiezaHoy()
{
    if (m_soloFoto || EsSubformulario())
        return true;
    if (EstaEnManejador() || SeEscribe())
        return false;
    const Lectura lectura;
    Puerta([this] {
        if (!GetFicha() || GetDir())
            return;
        m_dia.EmpiezaHoy(*GetFicha());
        m_alAbrir = std::make_unique<ZCRegistro>(*GetFicha()->GetRegistro());
    });
    if (!lectura.Completa())
        return false;
    Puerta([this] {
        MuestraLoNuevo();
        if (SinPedir::EnEsteHilo()) // he has them before his eyes
            RenuevaListas({}, true, false);
    });
    return true;
}

// Refreshes if the main form is out of date or waits for its lock, and then just if
// TransaccionVista::Aclara agrees. Otherwise the flags stay, and a later call tries again.
void ZCPVControlFormulario::PonAlDia()
{
    ZCPVControlFormulario* principal = GetFormularioPrincipal();
    if ((principal->m_vieja || principal->m_bloqueo.EstaPendiente()) && TransaccionVista::Aclara(*principal))
        principal->Refrescar();
}

// For asking before something acts on the values shown. If a refresh cannot bring them up to date,
// or has just changed them, it beeps and gives false: a click 100 ms after a change is refused,
// one after 400 ms is not held back by it.
bool ZCPVControlFormulario::EstaAlDia()
{
    PonAlDia();
    const ZCPVControlFormulario* principal = GetFormularioPrincipal();
    if (!principal->m_vieja && !principal->m_sinMirar)
        return ZCPVControl::EstaAlDia();
    QApplication::beep();
    return false;
}

void ZCPVControlFormulario::RefrescarVariableGlobal(const ZCIdentificadorPrimario& variable)
{
    LlenaControles(Llenado::MenosLoTecleado);
    RecorreVistas([&variable](ZCPVControl* hija) { hija->RefrescarVariableGlobal(variable); });
}

void ZCPVControlFormulario::ResetModel()
{
    ZCPVControlFormulario* principal = GetFormularioPrincipal();
    // A handler may have lost the transaction that held the lock.
    if (principal->m_bloqueo && !principal->GetTransaccionEnCurso()) {
        // A lock without its transaction holds nothing any more. It is ended before a new one is
        // opened, so that there are never two.
        principal->m_bloqueo.Termina();
        Puerta([&] { principal->OpenBloqueoDuro(); });
    }
    principal->FichaToControles();
}

// Climbs from the widget with the keyboard, so the innermost view is found first. This form is a
// view itself, therefore it is tested before the cast; reaching it means that the keyboard is in a
// plain control, and the result is null.
ZCPVControl* ZCPVControlFormulario::GetPVCHijoActivo() const
{
    for (QWidget* w = focusWidget(); w; w = w->parentWidget()) {
        if (w == this)
            return nullptr;
        if (auto* vista = qobject_cast<ZCPVControl*>(w))
            return vista;
    }
    return nullptr;
}

// The view with the keyboard is asked in turn, so forms within forms lead down to the innermost
// one.
ZCProcesador* ZCPVControlFormulario::GetProcesadorActivo()
{
    ZCPVControl* hijo = GetPVCHijoActivo();
    return hijo ? hijo->GetProcesadorActivo() : m_procesador;
}

// First come the views around the field in use, from the inside out. If none of them has a list,
// the visible views of the form are asked, leaving out combo views. With two lists there the
// result is null rather than a guess.
ZCPVControl* ZCPVControlFormulario::GetListaActiva()
{
    QWidget* enUso = GetCampoEnUso(this);
    // If the field in use is null or outside this form, the loop starts at its end and does not
    // run.
    for (QWidget* w = enUso && isAncestorOf(enUso) ? enUso : this; w != this; w = w->parentWidget()) {
        auto* vista = qobject_cast<ZCPVControl*>(w);
        if (ZCPVControl* lista = vista ? vista->GetListaActiva() : nullptr)
            return lista;
    }
    QList<ZCPVControl*> listas;
    RecorreVistas([&listas](ZCPVControl* hija) {
        ZCPVControl* lista =
            hija->isVisible() && hija->GetTipo() != DataViewComboView ? hija->GetListaActiva() : nullptr;
        if (lista)
            listas.append(lista);
    });
    return listas.size() == 1 ? listas.first() : nullptr;
}

// The form's own controls go before the lists deeper inside, and the first list on this table
// wins. Null if there is none.
ZCPVControl* ZCPVControlFormulario::BuscarPVCListaHijo(const ZCMapObjeto* tabla)
{
    for (size_t n = 0; n < m_controles.size(); ++n) {
        ZCPVControl* vista = GetControlPVC(int(n));
        const auto* lista = vista ? dynamic_cast<ZCProcesadorLista*>(vista->GetProcesadorInterno()) : nullptr;
        if (lista && vista->EsTipoLista() && lista->GetTabla() == tabla)
            return vista;
    }
    ZCPVControl* hallada = nullptr;
    RecorreVistas([&](ZCPVControl* hija) {
        // The walk cannot be stopped from here, so the views after a find are passed over.
        if (!hallada)
            hallada = hija->BuscarPVCListaHijo(tabla);
    });
    return hallada;
}

// The form has nothing of its own to add to: the view with the keyboard does it, and without one
// the answer is false. The two methods below follow the same rule.
bool ZCPVControlFormulario::onFormularioAlta()
{
    ZCPVControl* hijo = GetPVCHijoActivo();
    return hijo && hijo->onFormularioAlta();
}
bool ZCPVControlFormulario::onFormularioBaja()
{
    ZCPVControl* hijo = GetPVCHijoActivo();
    return hijo && hijo->onFormularioBaja();
}
bool ZCPVControlFormulario::onFormularioModificacion()
{
    ZCPVControl* hijo = GetPVCHijoActivo();
    return hijo && hijo->onFormularioModificacion();
}

// For commands without a result. If the keyboard is in no inner view, the command has no effect.
void ZCPVControlFormulario::OrdenaAlHijo(void (ZCPVControl::*orden)())
{
    if (ZCPVControl* hijo = GetPVCHijoActivo())
        (hijo->*orden)();
}
void ZCPVControlFormulario::onInvertirOrden() { OrdenaAlHijo(&ZCPVControl::onInvertirOrden); }
void ZCPVControlFormulario::onFiltrar() { OrdenaAlHijo(&ZCPVControl::onFiltrar); }
void ZCPVControlFormulario::onOrdenar() { OrdenaAlHijo(&ZCPVControl::onOrdenar); }
void ZCPVControlFormulario::onQuitar() { OrdenaAlHijo(&ZCPVControl::onQuitar); }
void ZCPVControlFormulario::onModificarCampo() { OrdenaAlHijo(&ZCPVControl::onModificarCampo); }
void ZCPVControlFormulario::onModificarCampoSi() { OrdenaAlHijo(&ZCPVControl::onModificarCampoSi); }

// Gives the keyboard to the first control, in the order of the definition, that is enabled, not
// hidden and reached by Tab, or to the first one within a nested form. False if there is none, in
// which case focusInEvent looks further.
bool ZCPVControlFormulario::setFocusToFirst()
{
    for (size_t n = 0; n < m_controles.size(); ++n) {
        const ControlDeFormulario& c = m_controles[n];
        // isHidden() and not isVisible(): before the form itself is on the screen no control is
        // visible, and all would be passed over.
        if (!c.widget || !c.widget->isEnabled() || c.widget->isHidden() ||
            !(c.widget->focusPolicy() & Qt::TabFocus || EsSeleccionableTabControl(c.objeto)))
            continue;
        if (auto* formulario = qobject_cast<ZCPVControlFormulario*>(c.widget)) {
            formulario->setFocusToFirst();
        } else if (ContieneSubformulariosControl(c.objeto)) {
            int i = 0;
            // Skips disabled pages without counting a disabled container around them: if page 0 is
            // disabled and page 1 enabled, i ends at 1. Beyond the last page the result is null,
            // and the next control is tried.
            while (GetSubFormulario(int(n), i) && !GetSubFormulario(int(n), i)->isEnabledTo(c.widget))
                ++i;
            auto* pagina = qobject_cast<ZCPVControlFormulario*>(GetSubFormulario(int(n), i));
            if (!pagina)
                continue;
            // The page has to come to the front first, since a widget on a hidden page cannot take
            // the keyboard.
            ActivateSubFormulario(int(n), i);
            pagina->setFocusToFirst();
        } else {
            // As if Tab had led here: what is typed replaces the value.
            c.widget->setFocus(Qt::TabFocusReason);
        }
        return true;
    }
    return false;
}

// The form does not keep the keyboard. It goes back to the widget that had it last, else to the
// first that takes it, else on to the next one in the tab order.
void ZCPVControlFormulario::focusInEvent(QFocusEvent* evento)
{
    QFrame::focusInEvent(evento);
    QWidget* conFoco = focusWidget();
    if (conFoco && conFoco != this)
        conFoco->setFocus(Qt::OtherFocusReason);
    else if (!setFocusToFirst())
        focusNextPrevChild(true);
}

void ZCPVControlFormulario::showEvent(QShowEvent* evento)
{
    ZCPVControl::showEvent(evento);
    // Lists whose renewal was put off until the form is shown. The flag is cleared at once, so it
    // happens a single time, and after this event rather than within it.
    if (std::exchange(m_porRenovar, false))
        ZCEsperaServidor::Despues(this, [this] { RenuevaListas({}, true, false); });
    // Qt begins at the first field where what had the keyboard is gone.
    if (!evento->spontaneous() && m_conTeclado && !focusWidget())
        QTimer::singleShot(0, this, [this, antes = m_conTeclado] {
            // Asked once the event loop has run and Qt has given the keyboard to somebody. It is
            // moved just if it lies in this form but not already within the old control, so a
            // field outside does not lose it.
            const QWidget* foco = window()->focusWidget();
            // A cell inside may have opened again.
            if (antes && antes->isVisible() && antes->isEnabled() && isAncestorOf(foco) && !antes->isAncestorOf(foco))
                antes->setFocus(Qt::OtherFocusReason);
        });
}

QSize ZCPVControlFormulario::sizeHint() const
{
    const ZCMapObjeto* formulario = GetFormulario();
    return formulario ? QSize(GetAnchoFormulario(formulario), GetAltoFormulario(formulario)) : QFrame::sizeHint();
}

// The picture goes over the frame and the background. Qt paints the controls after their parent,
// so they stay on top of it.
void ZCPVControlFormulario::paintEvent(QPaintEvent* evento)
{
    QFrame::paintEvent(evento);
    const ZCImagen* fondo = GetFormulario() ? GetImagenFondoFormulario(GetFormulario()) : nullptr;
    if (fondo) {
        QPainter pintor(this);
        ZCDrawer::DrawPixmapHdpi(&pintor, rect(), GetAspectoDibujoFormulario(GetFormulario()),
                                 QPixmap::fromImage(fondo->GetImage()));
    }
}

#include "moc_ZCPVControlFormulario.cpp"
