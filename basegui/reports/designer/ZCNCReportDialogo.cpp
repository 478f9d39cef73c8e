/*
 * Shows one tab per definition and lets a single set of actions work on the tab in front.
 * CreaAccion makes the actions, so that they share the same steps: nothing without a document,
 * then Confirma, the work itself and Actualiza. Actualiza sets what is enabled, the tab names and
 * the zoom from the state of the documents; the signals that Abre connects lead to it. The bar is
 * built before there is a tab, and Abre later hangs the page's own actions on each canvas.
 */
#include "basegui/reports/designer/ZCNCReportDialogo.h"

#include "basegui/app/ZCVentanas.h"
#include "basegui/drawing/ZCIconos.h"
#include "basegui/reports/AtributosNCReport.h"
#include "basegui/reports/designer/TextosNCReport.h"
#include "basegui/reports/designer/VistaPreviaNCReport.h"
#include "basegui/reports/designer/ZCNCReportLienzo.h"
#include "basegui/reports/designer/ZCNCReportPestana.h"

#include <QActionGroup>
#include <QComboBox>
#include <QFileInfo>
#include <QMenu>
#include <QMessageBox>
#include <QTabWidget>
#include <QToolBar>
#include <QToolButton>
#include <QTreeWidget>
#include <QVBoxLayout>

ZCNCReportDialogo::ZCNCReportDialogo(QWidget* padre)
    : ZCDialog(tr("Diseñador de informes"), padre, QStringLiteral("DisenadorNCReport")), m_barra(new QToolBar),
      m_pestanas(new QTabWidget)
{
    setWindowFlags(windowFlags() | Qt::WindowMaximizeButtonHint);
    PonPrimerTamano(this, {1310, 850});
    m_barra->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
    m_barra->setIconSize({16, 16});
    m_pestanas->setDocumentMode(true);
    AseguraMainLayout()->addWidget(m_barra);
    AseguraMainLayout()->addWidget(m_pestanas);
    CreaBarra();
    // Connected after CreaBarra, since Actualiza uses the actions and the zoom box that are made
    // there.
    connect(m_pestanas, &QTabWidget::currentChanged, this, &ZCNCReportDialogo::Actualiza);
    LoadSettings();
}

ZCNCReportPestana* ZCNCReportDialogo::GetPestana() const
{
    // The cast holds because Abre puts nothing else into the tabs. Null while there is no tab.
    return static_cast<ZCNCReportPestana*>(m_pestanas->currentWidget());
}

ZCNCReportDocumento* ZCNCReportDialogo::GetDocumento() const
{
    return GetPestana() ? GetPestana()->GetDocumento() : nullptr;
}

ZCNCReportLienzo* ZCNCReportDialogo::GetLienzo() const { return GetPestana() ? GetPestana()->GetLienzo() : nullptr; }

QAction* ZCNCReportDialogo::CreaAccion(const QString& texto, const QKeySequence& teclas,
                                       const std::function<void()>& hace)
{
    auto* accion = new QAction(texto, this);
    accion->setShortcut(teclas);
    if (!teclas.isEmpty())
        accion->setToolTip(tr("%1 (%2)").arg(texto, teclas.toString(QKeySequence::NativeText)));
    // Confirma comes before the work, so that a change it brings in is already in the document
    // when the action saves, copies or undoes.
    connect(accion, &QAction::triggered, this, [this, hace] {
        if (!GetDocumento())
            return;
        GetPestana()->Confirma();
        hace();
        Actualiza();
    });
    // Every action made here is listed, and Actualiza turns them all off when the tab has no
    // document.
    m_conDocumento.append(accion);
    return accion;
}

void ZCNCReportDialogo::CreaBarra()
{
    m_barra->addAction(CreaAccion(tr("Guardar"), QKeySequence::Save, [this] { Guarda(); }));
    m_barra->addSeparator();
    m_deshace = CreaAccion(tr("Deshacer"), QKeySequence::Undo, [this] { GetDocumento()->GetPila()->undo(); });
    m_rehace = CreaAccion(tr("Rehacer"), QKeySequence::Redo, [this] { GetDocumento()->GetPila()->redo(); });
    m_barra->addActions({m_deshace, m_rehace});
    m_barra->addSeparator();

    // Keys that mean something else where one types are the page's alone.
    QAction* corta = CreaAccion(tr("Cortar"), QKeySequence::Cut, [this] {
        // Copying comes first: Elimina leaves the report itself selected, and the items would be
        // gone.
        GetDocumento()->Copia();
        GetDocumento()->Elimina();
    });
    QAction* copia = CreaAccion(tr("Copiar"), QKeySequence::Copy, [this] { GetDocumento()->Copia(); });
    QAction* pega = CreaAccion(tr("Pegar"), QKeySequence::Paste, [this] { GetDocumento()->Pega(); });
    QAction* elimina = CreaAccion(tr("Eliminar"), QKeySequence::Delete, [this] { GetDocumento()->Elimina(); });
    QAction* todo =
        CreaAccion(tr("Seleccionar todo"), QKeySequence::SelectAll, [this] { GetLienzo()->SeleccionaTodo(); });
    m_conSeleccion = {corta, copia, elimina};
    // The order counts: Abre takes the action for deleting out of this list by its position, 3.
    m_delLienzo = {corta, copia, pega, elimina, todo};
    // Such a shortcut works only while a widget that has the action holds the focus. Abre gives
    // them to the canvas, so that Delete in a text field still deletes a character.
    for (QAction* accion : qAsConst(m_delLienzo))
        accion->setShortcutContext(Qt::WidgetShortcut);

    // The group is exclusive: choosing a tool releases the former one. Selecting has the empty
    // name and must stay the first entry, because Abre returns to it through the group's first
    // action.
    m_herramientas = new QActionGroup(this);
    const struct
    {
        const char* elemento;
        ZCIconos::EIcono icono;
    } herramientas[] = {{"", ZCIconos::Examinar},
                        {"text", ZCIconos::Texto},
                        {"picture", ZCIconos::Imagen},
                        {"barcode", ZCIconos::Lista},
                        {"shape", ZCIconos::Lapiz}};
    for (const auto& herramienta : herramientas) {
        const QString elemento = QLatin1String(herramienta.elemento);
        QAction* accion = CreaAccion(elemento.isEmpty() ? tr("Seleccionar") : TextoNCReport(elemento), {},
                                     [this, elemento] { GetLienzo()->SetHerramienta(elemento); });
        if (!elemento.isEmpty())
            accion->setIcon(ZCIconos::Get(herramienta.icono));
        accion->setObjectName(elemento);
        accion->setCheckable(true);
        accion->setChecked(elemento.isEmpty());
        m_herramientas->addAction(accion);
        m_barra->addAction(accion);
    }

    auto* bandas = new QMenu(this);
    // Having a height is what tells a band from the other children of a report.
    for (const QString& elemento : GetHijosNCReport(QStringLiteral("report")))
        if (BuscaAtributoNCReport(elemento, QStringLiteral("height")))
            bandas->addAction(
                CreaAccion(TextoNCReport(elemento), {}, [this, elemento] { GetDocumento()->AnadeElemento(elemento); }));
    CreaBotonMenu(tr("Banda"), tr("Añadir una banda"), bandas)->setIcon(ZCIconos::Get(ZCIconos::Mas));
    m_barra->addSeparator();
    CreaMenuAlinear();
    m_barra->addSeparator();

    m_zoom = new QComboBox;
    m_zoom->setToolTip(tr("Ampliación"));
    m_zoom->setAccessibleName(tr("Ampliación"));
    // The data of an entry is the percentage, 150 for a factor of 1.5; Actualiza finds the entry
    // by it.
    for (const int zoom : {50, 75, 100, 125, 150, 200, 300})
        m_zoom->addItem(tr("%1 %").arg(zoom), zoom);
    // This signal comes only from the user's choice, so that the index which Actualiza sets does
    // not return here as a new zoom.
    connect(m_zoom, QOverload<int>::of(&QComboBox::activated), this, [this] {
        if (GetLienzo())
            GetLienzo()->SetZoom(m_zoom->currentData().toInt() / 100.0);
    });
    m_barra->addWidget(m_zoom);
    QAction* previa = CreaAccion(tr("Vista previa"), {}, [this] { Previsualiza(); });
    previa->setIcon(ZCIconos::Get(ZCIconos::Imprimir));
    m_barra->addAction(previa);
}

QToolButton* ZCNCReportDialogo::CreaBotonMenu(const QString& texto, const QString& ayuda, QMenu* menu)
{
    auto* boton = new QToolButton;
    boton->setText(texto);
    boton->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
    boton->setToolTip(ayuda);
    boton->setPopupMode(QToolButton::InstantPopup);
    boton->setMenu(menu);
    m_barra->addWidget(boton);
    return boton;
}

void ZCNCReportDialogo::CreaMenuAlinear()
{
    using L = ZCNCReportLienzo;
    // `items` is the least number of selected items that enables the action. It travels as the
    // action's data to Actualiza: with two selected, aligning (2) is enabled and distributing (3)
    // is not.
    const struct
    {
        L::EMaqueta como;
        int items;
        const char* texto;
    } filas[] = {{L::AlineaIzquierda, 2, QT_TR_NOOP("Alinea izquierda")},
                 {L::AlineaDerecha, 2, QT_TR_NOOP("Alinea derecha")},
                 {L::AlineaArriba, 2, QT_TR_NOOP("Alinea arriba")},
                 {L::AlineaAbajo, 2, QT_TR_NOOP("Alinea abajo")},
                 {L::RepartoHorizontal, 3, QT_TR_NOOP("Reparto horizontal")},
                 {L::RepartoVertical, 3, QT_TR_NOOP("Reparto vertical")},
                 {L::AdjuntarHorizontal, 2, QT_TR_NOOP("Adjuntar horizontal")},
                 {L::AdjuntarVertical, 2, QT_TR_NOOP("Adjuntar vertical")},
                 {L::CentrarHorizontal, 1, QT_TR_NOOP("Centrar horizontal")},
                 {L::CentrarVertical, 1, QT_TR_NOOP("Centrar vertical")},
                 {L::MismoAncho, 2, QT_TR_NOOP("Mismo ancho")},
                 {L::MismoAlto, 2, QT_TR_NOOP("Mismo alto")},
                 {L::MismoTamano, 2, QT_TR_NOOP("Mismo tamaño")}};
    auto* menu = new QMenu(this);
    for (const auto& fila : filas) {
        if (fila.como == L::RepartoHorizontal || fila.como == L::MismoAncho)
            menu->addSeparator();
        const QString texto = tr(fila.texto);
        // Value and text are captured as copies, because the table is gone when the user chooses
        // the action.
        QAction* accion = CreaAccion(texto, {}, [this, como = fila.como, texto] { GetLienzo()->Maqueta(como, texto); });
        accion->setData(fila.items);
        m_alinear.append(accion);
        menu->addAction(accion);
    }
    CreaBotonMenu(tr("Alinear"), tr("Alinear y repartir lo seleccionado"), menu)
        ->setIcon(ZCIconos::Get(ZCIconos::AlinearIzquierda));
}

void ZCNCReportDialogo::Abre(const QStringList& ficheros)
{
    for (const QString& fichero : ficheros) {
        auto* pestana = new ZCNCReportPestana(fichero);
        m_pestanas->addTab(pestana, QFileInfo(fichero).fileName());
        // The tooltip also stores the path: Actualiza takes the name from it, as the text of the
        // tab may carry a star.
        m_pestanas->setTabToolTip(m_pestanas->count() - 1, fichero);
        ZCNCReportDocumento* documento = pestana->GetDocumento();
        // A refused definition keeps its tab, but there is nothing to connect.
        if (!documento)
            continue;
        connect(documento, &ZCNCReportDocumento::cambiado, this, &ZCNCReportDialogo::Actualiza);
        connect(documento, &ZCNCReportDocumento::seleccionCambiada, this, &ZCNCReportDialogo::Actualiza);
        connect(documento->GetPila(), &QUndoStack::cleanChanged, this, &ZCNCReportDialogo::Actualiza);
        // Triggering the action, instead of only checking it, also passes the empty tool on to the
        // canvas.
        connect(pestana->GetLienzo(), &ZCNCReportLienzo::herramientaUsada, this,
                [this] { m_herramientas->actions().first()->trigger(); });
        connect(pestana->GetLienzo(), &ZCNCReportLienzo::zoomCambiado, this, &ZCNCReportDialogo::Actualiza);
        pestana->GetLienzo()->addActions(m_delLienzo);
        pestana->GetArbol()->addAction(m_delLienzo.at(3)); // to delete
    }
    // The page's own shortcuts work only with the focus there.
    if (GetLienzo())
        GetLienzo()->setFocus();
    // Has to come after the loop: adding the first tab already called this through currentChanged,
    // before the tooltip was set, and so left the tab with an empty name.
    Actualiza();
}

void ZCNCReportDialogo::Actualiza()
{
    ZCNCReportDocumento* documento = GetDocumento();
    m_barra->setEnabled(documento);
    // The common rule comes first; the lines further down narrow it for undo, selection and
    // alignment, and would be overwritten in the other order.
    for (QAction* accion : qAsConst(m_conDocumento))
        accion->setEnabled(documento);
    for (int i = 0; i < m_pestanas->count(); ++i) {
        auto* pestana = static_cast<ZCNCReportPestana*>(m_pestanas->widget(i));
        const QString nombre = QFileInfo(m_pestanas->tabToolTip(i)).fileName();
        const bool limpio = !pestana->GetDocumento() || pestana->GetDocumento()->GetPila()->isClean();
        m_pestanas->setTabText(i, limpio ? nombre : nombre + QStringLiteral(" *"));
    }
    if (!documento)
        return;
    m_deshace->setEnabled(documento->GetPila()->canUndo());
    m_rehace->setEnabled(documento->GetPila()->canRedo());
    // These are off while the report itself leads the selection, which Elimina never removes.
    for (QAction* accion : qAsConst(m_conSeleccion))
        accion->setEnabled(documento->GetLider() != documento->GetInforme());
    const NodoNCReport* lider = documento->GetNodo(documento->GetLider());
    // The kind is judged by the leader alone, the number by the whole selection.
    const bool items = lider && GetHijosNCReport(QStringLiteral("detail")).contains(lider->texto);
    for (QAction* accion : qAsConst(m_alinear))
        accion->setEnabled(items && documento->GetSeleccion().size() >= accion->data().toInt());
    // A zoom from the canvas need not be in the list: 1.1 gives 110, which is appended once and
    // found from then on.
    const int zoom = qRound(GetLienzo()->GetZoom() * 100);
    if (m_zoom->findData(zoom) < 0)
        m_zoom->addItem(tr("%1 %").arg(zoom), zoom);
    m_zoom->setCurrentIndex(m_zoom->findData(zoom));
}

// Goes through the tabs in order and stops at the first that fails, bringing it to the front.
// Those before it have been written and stay so.
bool ZCNCReportDialogo::Guarda()
{
    for (int i = 0; i < m_pestanas->count(); ++i) {
        auto* pestana = static_cast<ZCNCReportPestana*>(m_pestanas->widget(i));
        ZCNCReportDocumento* documento = pestana->GetDocumento();
        if (!documento)
            continue;
        pestana->Confirma();
        QString error;
        // A clean definition is passed over only when its file exists, so that a new page is
        // written even if nobody touched it.
        const bool hay = QFileInfo::exists(documento->GetRuta());
        if ((hay && documento->GetPila()->isClean()) || documento->Guarda(error))
            continue;
        m_pestanas->setCurrentIndex(i);
        QMessageBox::critical(this, windowTitle(), error);
        return false;
    }
    Actualiza();
    return true;
}

// Takes the definition as it stands in the editor, saved or not. It needs a document, which
// CreaAccion has checked for the action.
void ZCNCReportDialogo::Previsualiza() { PrevisualizaNCReport(GetDocumento()->GetXml(), this); }

void ZCNCReportDialogo::reject()
{
    // In each tab Confirma runs before the check, for a change that it brings in has to count as
    // unsaved.
    QStringList cambiados;
    for (int i = 0; i < m_pestanas->count(); ++i) {
        auto* pestana = static_cast<ZCNCReportPestana*>(m_pestanas->widget(i));
        pestana->Confirma();
        if (pestana->GetDocumento() && !pestana->GetDocumento()->GetPila()->isClean())
            cambiados.append(QFileInfo(pestana->GetDocumento()->GetRuta()).fileName());
    }
    if (!cambiados.isEmpty()) {
        const auto respuesta = QMessageBox::question(
            this, windowTitle(), tr("¿Guardar los cambios de %1?").arg(cambiados.join(QStringLiteral(", "))),
            QMessageBox::Save | QMessageBox::Discard | QMessageBox::Cancel, QMessageBox::Save);
        // Cancelling, or a save that fails, keeps the window open; discarding goes on to close it
        // and writes nothing.
        if (respuesta == QMessageBox::Cancel || (respuesta == QMessageBox::Save && !Guarda()))
            return;
    }
    ZCDialog::reject();
}

#include "moc_ZCNCReportDialogo.cpp"
