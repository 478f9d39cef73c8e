/*
 * Fills the toolbars of the form designer and turns a choice in the palette into an operation of
 * the tracker or into a new control. Each palette entry is a checkable action in one group,
 * carrying a type and a subtype that OnControlNuevo() hands to the tracker; when the tracker has
 * no operation left, OnOperacionChanged() checks the neutral entry again. The SVG menu works
 * differently: it is rebuilt whenever it is about to open, and choosing an entry creates the
 * control at once, without drawing.
 */
#include "basegui/app/ZCAction.h"
#include "basegui/app/ZCToolBar.h"
#include "core/kinds/Control.h"
#include "core/kinds/Svgcontrol.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/designers/AccionesMaquetar.h"
#include "devgui/designers/ZCMapFormularioEditView.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/editors/GuardaLoTecleado.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QActionGroup>
#include <QMenu>
#include <QToolButton>

// The controls that can be drawn.

static constexpr char propiedadSubtipo[] = "subtipo";

static QIcon IconoDeRutaPaleta(const QString& ruta) { return GetGestorRecursos()->GetIconoDeRuta(ruta); }

static QIcon IconoDeTipoPaleta(int tipo)
{
    QString ruta;
    GetMimeSourceIcosTipoControl(EMITipoControl(tipo), ruta);
    return IconoDeRutaPaleta(ruta);
}

void ZCMapFormularioEditView::CreateActions()
{
    using R = ZCGestorRecursos;
    QToolBar* barra = m_maquetar->GetToolBar();
    barra->addSeparator();
    const auto pon = [&](R::EIdIcono icono, const QString& texto, const QString& tecla,
                         void (ZCMapFormularioEditView::*hace)()) {
        auto* accion = new ZCAction(GetGestorRecursos()->GetIcono(icono), texto, this);
        // The key is read as native text because it comes translated from tr(). The shortcut works
        // only while the focus is in this view or in one of its children.
        accion->SetShortcut(QKeySequence(tecla, QKeySequence::NativeText), Qt::WidgetWithChildrenShortcut, true);
        // Slots run in the order in which they were connected, so GuardaLoTecleado() has returned
        // before the action itself starts. Swapping the two connections would let the action work
        // without what was being typed.
        connect(accion, &QAction::triggered, this, [this] { GuardaLoTecleado(window()); });
        connect(accion, &QAction::triggered, this, hace);
        barra->addAction(accion);
    };
    pon(R::te_aplicarlayouts, tr("Aplicar layouts"), tr("Ctrl+Return"), &ZCMapFormularioEditView::OnAplicarLayouts);
    pon(R::te_previsualizar, tr("Previsualizar"), tr("End"), &ZCMapFormularioEditView::OnPrevisualizar);
}

QAction* ZCMapFormularioEditView::CreaAccionNuevoControl(const QIcon& icono, const QString& texto, int tipo,
                                                         int subtipo)
{
    auto* accion = new ZCAction(icono, texto, this);
    accion->setCheckable(true);
    accion->setData(tipo);
    // An action has a single data value, which holds the type, so the subtype travels as a dynamic
    // property. OnControlNuevo() reads both back.
    accion->setProperty(propiedadSubtipo, subtipo);
    m_nuevoControl->addAction(accion);
    return accion;
}

void ZCMapFormularioEditView::CreaGrupoNuevoControl(const QString& titulo, const QIcon& icono, QMenu* menu)
{
    auto* boton = new QToolButton(this);
    boton->setMenu(menu);
    boton->setPopupMode(QToolButton::InstantPopup);
    boton->setIcon(icono);
    boton->setText(titulo);
    // The ampersand marks the mnemonic in the text and would be shown literally in a tooltip:
    // "E&ntrada" becomes "Entrada".
    boton->setToolTip(QString(titulo).remove(QLatin1Char('&')));
    // A button added with addWidget() does not take over the style of the toolbar, so it is copied
    // here. That needs m_paleta to exist already.
    boton->setToolButtonStyle(m_paleta->toolButtonStyle());
    boton->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Fixed);
    m_paleta->addWidget(boton);
}

void ZCMapFormularioEditView::CreateToolbarNuevoControl()
{
    // Marks a separator within a list of types. The loop below tests for it before it makes an
    // action.
    constexpr int raya = -1;
    struct Grupo
    {
        // Holds the untranslated literal, which QT_TR_NOOP only marks for translation; tr() is
        // applied when the button is made.
        const char* titulo;
        // A type of control, whose icon stands for the whole group.
        int icono;
        QList<int> tipos;
    };
    // The keys of the program's own menus are not taken.
    const Grupo grupos[] = {
        {QT_TR_NOOP("Visualización"),
         ctTextoEstatico,
         {ctTextoEstatico, ctNombreDeCampo, raya, ctVisorHtml, ctDibujo, ctImagenSvg, raya, ctCajaDeGrupo,
          ctMenuArbolado, ctBarraDeProgreso, raya, ctReloj, ctManometro, ctTermometro}},
        {QT_TR_NOOP("Edición"),
         ctEdicionAlfabetica,
         {ctEdicionAlfabetica, ctEdicionNumerica, ctDataCatcherEdit, raya, ctObjetoDibujo, raya, ctEdicionFechaHora,
          ctEdicionFecha, ctEdicionHora, raya, ctCajaDeTexto, ctCajaDeTextoEnriquecido, raya, ctEdicionFormula,
          ctEdicionSendaDeFichero, ctEdicionSendaDeDirectorio}},
        {QT_TR_NOOP("E&ntrada"),
         ctBoton,
         {ctBoton, ctBotonDeRadio, ctBotonDeCheck, raya, ctComboBox, ctListBox, raya, ctDeslizador, ctRueda, ctDial,
          raya, ctCalendario}},
        {QT_TR_NOOP("&Contenedores"),
         ctSeparadorDeFormularios,
         {ctSeparadorDeFormularios, ctSplitter, ctPilaDeFormularios, ctCajaDeFormularios, raya, ctVistaDeDatos}},
        {QT_TR_NOOP("&Layouts"), ctLayout, {}},
        {QT_TR_NOOP("Widgets &JavaScript"), ctTreeWidget, {ctTreeWidget}},
    };

    m_paleta = new ZCToolBar(this, Qt::ToolButtonTextUnderIcon);
    m_paleta->setWindowTitle(tr("Nuevo control"));
    m_paleta->setObjectName(QStringLiteral("TbarNewControl"));
    addToolBar(Qt::LeftToolBarArea, m_paleta);
    // The group has to exist before the first call of CreaAccionNuevoControl(), which adds each
    // action to it. It is exclusive by default, so checking one entry unchecks the one before.
    m_nuevoControl = new QActionGroup(this);
    connect(m_nuevoControl, &QActionGroup::triggered, this, &ZCMapFormularioEditView::OnControlNuevo);
    m_ninguno = CreaAccionNuevoControl(GetGestorRecursos()->GetIcono(ZCGestorRecursos::te_cursor), tr("Ninguno"), -1,
                                       ZCContenedorControles::subtipoNinguno);
    // setChecked() does not emit triggered(), so OnControlNuevo() is not called while the palette
    // is being built.
    m_ninguno->setChecked(true);
    m_paleta->addAction(m_ninguno);

    for (const Grupo& grupo : grupos) {
        auto* menu = new QMenu(this);
        for (int tipo : grupo.tipos) {
            if (tipo == raya)
                menu->addSeparator();
            else
                menu->addAction(CreaAccionNuevoControl(IconoDeTipoPaleta(tipo),
                                                       GetDescripcionTipoControl(EMITipoControl(tipo)), tipo,
                                                       ZCContenedorControles::subtipoNinguno));
        }
        // The list of this group is empty because its entries differ by subtype and not by type:
        // the layouts share ctLayout, the spacers ctEspaciador.
        if (grupo.icono == ctLayout) {
            // The sum below fits only if tlHorizontal is 1 and both enumerations keep the same
            // order. Then 1 gives 1 + 1 - 1 = 1, subtipoLayoutHorizontal, and 3 gives
            // subtipoLayoutGrid. NewMapControl() translates the subtype back into a layout type.
            for (int i = tlHorizontal; i <= tlGrid; ++i) {
                QString ruta;
                GetMimeSourceIcosTipoLayout(EMITipoLayout(i), ruta);
                menu->addAction(CreaAccionNuevoControl(IconoDeRutaPaleta(ruta),
                                                       GetDescripcionTipoLayout(EMITipoLayout(i)), ctLayout,
                                                       ZCContenedorControles::subtipoLayoutHorizontal + i - 1));
            }
            menu->addSeparator();
            // Here the values have to start at 0: espFijo gives 4 + 0, subtipoEspaciadorFijo, and
            // the next one 5, subtipoEspaciadorExpandible.
            for (int i = espFijo; i <= espExpandible; ++i) {
                const auto tipo = EMITipoEspaciadorControl(i);
                QString ruta;
                GetMimeSourceIcosTipoEspaciadorControl(tipo, ruta);
                menu->addAction(CreaAccionNuevoControl(IconoDeRutaPaleta(ruta),
                                                       GetDescripcionTipoEspaciadorControl(tipo), ctEspaciador,
                                                       ZCContenedorControles::subtipoEspaciadorFijo + i));
            }
        }
        CreaGrupoNuevoControl(tr(grupo.titulo), IconoDeTipoPaleta(grupo.icono), menu);
    }
    m_paleta->addSeparator();
    m_menuSvg = new QMenu(tr("Controles SVG"), this);
    // The entries depend on the form's caja, so they are gathered each time the menu opens and not
    // once here.
    connect(m_menuSvg, &QMenu::aboutToShow, this, &ZCMapFormularioEditView::populateMenuNuevoControlSvg);
    CreaGrupoNuevoControl(m_menuSvg->title(),
                          IconoDeRutaPaleta(GetGestorRecursos()->GetPathResource(QStringLiteral("tc_imagensvg"), 0)),
                          m_menuSvg);
}

void ZCMapFormularioEditView::OnControlNuevo(QAction* accion)
{
    // A subtype goes before the type. For layouts and spacers the tracker gets only the subtype,
    // for other controls only the type. Without a form no drawing can start, whatever was chosen.
    const int subtipo = accion->property(propiedadSubtipo).toInt();
    if (accion == m_ninguno || !m_objeto)
        m_tracker->SetOperacionNinguna();
    else if (subtipo != ZCContenedorControles::subtipoNinguno)
        m_tracker->SetOperacionNewControl(ZCContenedorControles::ESubtipoControl(subtipo));
    else
        m_tracker->SetOperacionNewControl(accion->data().toInt());
}

void ZCMapFormularioEditView::OnOperacionChanged(int operacion)
{
    // The exclusive group unchecks the former entry. As setChecked() emits no triggered(), this
    // does not run back into OnControlNuevo().
    if (operacion == ZCTrackerContenedor::operacionNinguna)
        m_ninguno->setChecked(true);
}

// Controls that the solution has drawn itself

void ZCMapFormularioEditView::populateMenuNuevoControlSvg()
{
    m_menuSvg->clear();
    // clear() takes the entries of the submenus away but not the QMenu objects, which are children
    // of m_menuSvg and would pile up with every opening.
    qDeleteAll(m_menuSvg->findChildren<QMenu*>(QString(), Qt::FindDirectChildrenOnly));
    // The group is the parent of the SVG actions, so they go with it. The member is null
    // afterwards, also when the function returns early for want of controls; the four submenus are
    // then empty.
    delete std::exchange(m_accionesSvg, nullptr);
    QMap<int, QMenu*> menus;
    for (int tipo : {ctBotonSvg, ctInterruptorSvg, ctSwitchSvg, ctRelojIndicadorSvg})
        menus[tipo] = m_menuSvg->addMenu(IconoDeTipoPaleta(tipo), GetDescripcionTipoControl(EMITipoControl(tipo)));
    QList<const ZCMapObjeto*> svgcontroles;
    if (m_objeto && m_objeto->GetCaja())
        m_objeto->GetCaja()->GetAllObjetos(moSvgcontrol, svgcontroles);
    if (svgcontroles.isEmpty())
        return;
    m_accionesSvg = new QActionGroup(this);
    connect(m_accionesSvg, &QActionGroup::triggered, this, &ZCMapFormularioEditView::onNewControlSvg);
    for (const ZCMapObjeto* svgcontrol : qAsConst(svgcontroles)) {
        // value() gives null for a type that has none of the four submenus, and such an Svgcontrol
        // is left out.
        QMenu* menu = menus.value(GetTipoControlSvgcontrol(svgcontrol));
        if (!menu)
            continue;
        auto* accion = new QAction(svgcontrol->GetNombre(), m_accionesSvg);
        accion->setData(QVariant::fromValue(svgcontrol));
        menu->addAction(accion);
    }
}

void ZCMapFormularioEditView::onNewControlSvg(QAction* accion)
{
    const auto* svgcontrol = accion->data().value<const ZCMapObjeto*>();
    if (!svgcontrol || !m_objeto)
        return;
    // The step is opened before the object is created and lives until the end of the function, so
    // that the creation and all settings of the control fall within it.
    const PasoEdicion paso(m_undoStack, m_objeto, ZCUndoCommandMO::cambioCrear, moControl);
    if (!paso)
        return;
    constexpr int lado = 48;
    ZCMapObjeto* control = m_objeto->NewObjeto(moControl);
    SetTipoControl(control, GetTipoControlSvgcontrol(svgcontrol));
    // There is no drawn rectangle here, so the control starts as a square of 48 in the top left
    // corner of the form.
    SetRectControl(control, 0, 0, lado, lado);
    SetIdObjetoControl(control, 0, ZCIdentificadorTotal(moSvgcontrol, svgcontrol->GetFullID()));
    // Of the four types only this one takes a range over. It is copied now, at creation.
    if (GetTipoControl(control) == ctRelojIndicadorSvg) {
        SetMinimoControl(control, GetMinimoSvgcontrol(svgcontrol));
        SetMaximoControl(control, GetMaximoSvgcontrol(svgcontrol));
    }
    // Only the map object exists so far, without the wrapper that CreaNewControl() would make.
    // Therefore Reset() comes before the control is selected.
    OnMapControlAdded(control);
    Reset();
    m_tracker->SeleccionaMapControl(control, true, true);
}
