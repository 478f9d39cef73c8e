/*
 * Fills a toolbar from a table of actions and sends each one triggered, as a group and a number,
 * to the canvas that m_tracker answers at that moment, inside an undo step. Canvases are made
 * known through Conecta: their signals enable or disable the groups, and the two check actions are
 * applied to all of them alike. LoadSettings gives the path under which those two are kept; until
 * then a change of them is applied but not stored. ColocaPegados stands apart from the toolbar and
 * needs no instance: it corrects the stored positions of pasted controls.
 */
#include "devgui/designers/AccionesMaquetar.h"

#include "basegui/app/ZCAction.h"
#include "basegui/app/ZCSettings.h"
#include "core/kinds/Control.h"
#include "core/kinds/ControlInforme.h"
#include "core/kinds/SeccionInforme.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QActionGroup>
#include <QMainWindow>
#include <QPair>
#include <QSet>
#include <QToolBar>

struct AccionesMaquetar::Accion
{
    EGrupo grupo;
    const char* texto;
    ZCGestorRecursos::EIdIcono icono;
    // Read according to the group: a Qt::Alignment for grupoAlinear, an ETipoResize for
    // grupoDimensiones, a Qt::Orientation for the others. Ejecuta casts it back, so a row with the
    // wrong kind of value would still compile.
    int dato;
};

AccionesMaquetar::AccionesMaquetar(QMainWindow* ventana, Tracker tracker)
    : QObject(ventana), m_ventana(ventana), m_tracker(std::move(tracker)),
      m_barra(new QToolBar(tr("Maquetar"), ventana))
{
    // QMainWindow::saveState and restoreState know a toolbar by its object name.
    m_barra->setObjectName(QStringLiteral("TbarMaquetar"));
    ventana->addToolBar(Qt::TopToolBarArea, m_barra);
    CreaGrupos();
    m_barra->addSeparator();
    m_grid = CreaConmutador(tr("Cuadrícula"), ZCGestorRecursos::te_grid, "Grid");
    m_dimensiones =
        CreaConmutador(tr("Mostrar dimensiones controles"), ZCGestorRecursos::te_dimctrls, "MostrarDimCtrls");
}

void AccionesMaquetar::CreaGrupos()
{
    using R = ZCGestorRecursos;
    // The order here is the order in the toolbar, and it differs from EGrupo: Adjuntar comes
    // before Centrar. That does no harm, as m_grupos is indexed by the group of the row and not by
    // its place.
    static const Accion acciones[] = {
        {grupoAlinear, QT_TR_NOOP("Alinea izquierda"), R::te_alinizquierda, Qt::AlignLeft},
        {grupoAlinear, QT_TR_NOOP("Alinea derecha"), R::te_alinderecha, Qt::AlignRight},
        {grupoAlinear, QT_TR_NOOP("Alinea arriba"), R::te_alinarriba, Qt::AlignTop},
        {grupoAlinear, QT_TR_NOOP("Alinea abajo"), R::te_alinabajo, Qt::AlignBottom},
        {grupoRepartir, QT_TR_NOOP("Reparto horizontal"), R::te_repartohorizontal, Qt::Horizontal},
        {grupoRepartir, QT_TR_NOOP("Reparto vertical"), R::te_repartovertical, Qt::Vertical},
        {grupoAdjuntar, QT_TR_NOOP("Adjuntar horizontal"), R::te_adjuntarhorizontal, Qt::Horizontal},
        {grupoAdjuntar, QT_TR_NOOP("Adjuntar vertical"), R::te_adjuntarvertical, Qt::Vertical},
        {grupoCentrar, QT_TR_NOOP("Centrar horizontal"), R::te_centrarhorizontal, Qt::Horizontal},
        {grupoCentrar, QT_TR_NOOP("Centrar vertical"), R::te_centrarvertical, Qt::Vertical},
        {grupoDimensiones, QT_TR_NOOP("Mismo ancho"), R::te_igualancho, ZCWidgetTrackerGestor::resizeAncho},
        {grupoDimensiones, QT_TR_NOOP("Mismo alto"), R::te_igualalto, ZCWidgetTrackerGestor::resizeAlto},
        {grupoDimensiones, QT_TR_NOOP("Mismo tamaño"), R::te_igualdimensiones, ZCWidgetTrackerGestor::resizeAmbos},
    };
    for (int i = 0; i < numeroGrupos; ++i) {
        m_grupos[i] = new QActionGroup(m_ventana);
        // An action takes over the state of its group when it is added, so all of these start
        // disabled and wait for a signal of a canvas.
        m_grupos[i]->setEnabled(false);
        connect(m_grupos[i], &QActionGroup::triggered, this,
                [this, i](const QAction* accion) { Ejecuta(i, accion->data().toInt()); });
    }
    EGrupo anterior = grupoAlinear;
    for (const Accion& a : acciones) {
        // Separators fall after the alignment and before the dimensions, which gives blocks of 4,
        // 6 and 3. From Repartir to Adjuntar and from Adjuntar to Centrar the group changes, too,
        // but neither condition holds, so those six stay together.
        const bool otroBloque = a.grupo != anterior && (anterior == grupoAlinear || a.grupo == grupoDimensiones);
        if (otroBloque)
            m_barra->addSeparator();
        anterior = a.grupo;
        auto* accion = new ZCAction(GetGestorRecursos()->GetIcono(a.icono), tr(a.texto), m_ventana);
        accion->setData(a.dato);
        m_grupos[a.grupo]->addAction(accion);
        m_barra->addAction(accion);
    }
}

void AccionesMaquetar::Ejecuta(int grupo, int dato)
{
    // Indexed by EGrupo, so the order must be that of the enum and not that of the toolbar.
    static const char* const pasos[] = {QT_TR_NOOP("Alinear"), QT_TR_NOOP("Repartir"), QT_TR_NOOP("Centrar"),
                                        QT_TR_NOOP("Adjuntar"), QT_TR_NOOP("Redimensionar")};
    // Asked anew at each trigger, because the current canvas can be another one by then, or none.
    ZCTrackerContenedor* tracker = m_tracker();
    if (!tracker || !tracker->GetMapObjeto())
        return;
    // Held until the method returns, so that the change made below falls within the step. If the
    // step is refused, nothing is touched.
    const auto paso = tracker->AbrePaso(tr(pasos[grupo]));
    if (!*paso)
        return;
    ZCWidgetTrackerGestor* gestor = tracker->GetGestor();
    switch (grupo) {
    case grupoAlinear: gestor->AlinearControles(Qt::Alignment(dato)); break;
    case grupoRepartir: gestor->RepartirControles(Qt::Orientation(dato)); break;
    case grupoCentrar: gestor->CentrarControles(Qt::Orientation(dato)); break;
    case grupoAdjuntar: gestor->AdjuntarControles(Qt::Orientation(dato)); break;
    case grupoDimensiones: gestor->ResizeControles(ZCWidgetTrackerGestor::ETipoResize(dato)); break;
    }
}

void AccionesMaquetar::CreateMenuContexto()
{
    // Takes the actions, separators included, that the toolbar has at this moment; one that is
    // added to it later would be missing from the menu.
    m_ventana->addActions(m_barra->actions());
    m_ventana->setContextMenuPolicy(Qt::ActionsContextMenu);
}

void AccionesMaquetar::Conecta(ZCTrackerContenedor* tracker)
{
    using T = ZCTrackerContenedor;
    const auto sigue = [this, tracker](void (T::*puede)(bool), EGrupo grupo) {
        // The group is the context of the connection, which therefore ends with the group as well
        // as with the canvas. A canvas that is not the current one may signal, too, but must not
        // change what is enabled for the current one.
        connect(tracker, puede, m_grupos[grupo], [this, tracker, grupo](bool activo) {
            if (m_tracker() == tracker)
                m_grupos[grupo]->setEnabled(activo);
        });
    };
    sigue(&T::AlineacionEnabled, grupoAlinear);
    sigue(&T::RepartoEnabled, grupoRepartir);
    sigue(&T::CentrarEnabled, grupoCentrar);
    sigue(&T::AdjuntarEnabled, grupoAdjuntar);
    sigue(&T::DimensionesEnabled, grupoDimensiones);
    m_trackers.append(tracker);
    // The canvas is already being destroyed here, so its pointer may be compared but no longer
    // used.
    connect(tracker, &QObject::destroyed, this, [this, tracker] { m_trackers.removeOne(tracker); });
    AplicaAjustes(tracker);
}

// Settings

QAction* AccionesMaquetar::CreaConmutador(const QString& texto, int icono, const char* clave)
{
    auto* accion = new ZCAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::EIdIcono(icono)), texto, m_ventana);
    accion->setCheckable(true);
    // The object name is also the key of the setting, for writing here and for reading in
    // LoadSettings.
    accion->setObjectName(QLatin1String(clave));
    m_barra->addAction(accion);
    // The signal triggered comes from the user's choice and not from setChecked, so loading the
    // settings does not come through here.
    connect(accion, &QAction::triggered, this, [this, accion](bool marcado) {
        for (ZCTrackerContenedor* tracker : qAsConst(m_trackers))
            AplicaAjustes(tracker);
        if (!m_senda.isEmpty())
            ZCSettings(m_senda).setValue(accion->objectName(), marcado);
    });
    return accion;
}

void AccionesMaquetar::AplicaAjustes(ZCTrackerContenedor* tracker) const
{
    tracker->SetGridEnabled(m_grid->isChecked());
    tracker->SetMostrarDimensiones(m_dimensiones->isChecked());
}

void AccionesMaquetar::LoadSettings(const QString& senda)
{
    m_senda = senda;
    ZCSettings ajustes(senda);
    for (QAction* accion : {m_grid, m_dimensiones}) {
        accion->setChecked(ajustes.value(accion->objectName(), false).toBool());
        // Written back at once, so that the key exists with its default of false even if the user
        // never touches the action.
        ajustes.setValue(accion->objectName(), accion->isChecked());
    }
    // setChecked has emitted no triggered, so the canvases connected before have to be told here.
    for (ZCTrackerContenedor* tracker : qAsConst(m_trackers))
        AplicaAjustes(tracker);
}

// Pasted controls

/// As it is stored: pixels of a form, hundredths of an inch in a report.
static QRect RectDeControl(const ZCMapObjeto* control)
{
    return control->GetTipo() == moControl ? GetRectControl(control) : GetRectControlInforme(control);
}

static QSize SizeDeContenedor(const ZCMapObjeto* contenedor)
{
    if (contenedor->GetTipo() == moFormulario)
        return {GetAnchoFormulario(contenedor), GetAltoFormulario(contenedor)};
    return {GetAnchoSeccionInforme(contenedor), GetAltoSeccionInforme(contenedor)};
}

static void PonControlEn(ZCMapObjeto* control, const QPoint& sitio)
{
    if (control->GetTipo() == moControl) {
        SetXControl(control, sitio.x());
        SetYControl(control, sitio.y());
    } else {
        SetXControlInforme(control, sitio.x());
        SetYControlInforme(control, sitio.y());
    }
}

/// What has room is seen whole; what has none may overlap the end, but begins where it is seen.
static int PasoAdentro(int desde, int largo, int sitio)
{
    // The step is never positive. With 300 of room, a length of 100 that begins at 250 gets 300 -
    // 100 - 250 = -50 and ends exactly at the edge; one that begins at 50 would get 150 and so
    // stays.
    if (largo <= sitio)
        return qMin(0, sitio - largo - desde);
    // Too long to fit: with a length of 400 in 300, a start at 120 is left alone, while one at 350
    // goes back to 0.
    return desde < sitio ? 0 : -desde;
}

/// All by one step, and only when one of them would not be seen at all, as from a larger container.
static void TraeAdentro(const QList<ZCMapObjeto*>& controles)
{
    // The parent of the first stands for all, so the list must not be empty and its controls must
    // have a container.
    const QSize campo = SizeDeContenedor(controles.first()->GetObjetoPadre());
    QRect todos;
    bool fuera = false;
    for (const ZCMapObjeto* control : controles) {
        const QRect rect = RectDeControl(control);
        todos |= rect;
        // A control that begins at 390 in a width of 400 still shows a strip and does not count;
        // one that begins at 400 does.
        fuera |= rect.x() >= campo.width() || rect.y() >= campo.height();
    }
    if (!fuera)
        return;
    const QPoint paso(PasoAdentro(todos.x(), todos.width(), campo.width()),
                      PasoAdentro(todos.y(), todos.height(), campo.height()));
    // The common step keeps the arrangement. In a width of 300, controls at 320 (80 wide) and 420
    // (60 wide) span 160, so both move by -180, to 140 and 240, and the second ends at 300.
    for (ZCMapObjeto* control : controles)
        PonControlEn(control, RectDeControl(control).topLeft() + paso);
}

/// In steps of 10, and within its container.
static void ApartaDeIguales(ZCMapObjeto* control)
{
    constexpr int salto = 10;
    const ZCMapObjeto* contenedor = control->GetObjetoPadre();
    const ZCSubcaja* hermanos = contenedor ? contenedor->GetSubcaja(control->GetTipo()) : nullptr;
    if (!hermanos)
        return;
    const QRect campo(QPoint(), SizeDeContenedor(contenedor));
    QSet<QPair<int, int>> ocupados;
    QRect rect = RectDeControl(control);
    for (const ZCMapObjeto* hermano : *hermanos) {
        const QRect otro = RectDeControl(hermano);
        // Only a sibling of the same size hides the control completely, so others at the same
        // place are no reason to move.
        if (hermano != control && otro.size() == rect.size())
            ocupados.insert({otro.x(), otro.y()});
    }
    const QPoint antes = rect.topLeft();
    // With equals at (20, 20) and (30, 30), a control pasted at (20, 20) ends at (40, 40). The
    // loop ends because the set is finite and each turn goes further; at the edge of the container
    // the control keeps the last place that fits, even if it is taken.
    while (ocupados.contains({rect.x(), rect.y()})) {
        const QRect siguiente = rect.translated(salto, salto);
        if (siguiente.x() + siguiente.width() > campo.width() || siguiente.y() + siguiente.height() > campo.height())
            break;
        rect = siguiente;
    }
    if (rect.topLeft() != antes)
        PonControlEn(control, rect.topLeft());
}

void AccionesMaquetar::ColocaPegados(const QList<ZCMapObjeto*>& controles)
{
    if (controles.isEmpty())
        return;
    // The group goes first, as its move could otherwise put a control on a place that is already
    // taken. After that the controls go one by one, and each reads the places that those before it
    // have just been given.
    TraeAdentro(controles);
    for (ZCMapObjeto* control : controles)
        ApartaDeIguales(control);
}

#include "moc_AccionesMaquetar.cpp"
