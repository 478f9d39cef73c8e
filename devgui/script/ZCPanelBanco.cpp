/*
 * Shows the bank of one box as a tree with a toolbar, and passes what the user does to m_modelo.
 * SetCaja chooses the box and Rellena hands its bank to the model; signals from GetEstibador()
 * empty, refill or refresh the panel as the box changes. What makes or imports something asks
 * GetDestino for the folder and gives the resulting index to Elige, which selects it. Actualiza
 * sets which actions are enabled and has to run after a change of box, of selection or of the
 * right to edit.
 */
#include "devgui/script/ZCPanelBanco.h"

#include "basegui/app/ZCAccesible.h"
#include "core/store/RenombraScript.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Edicion.h"
#include "devgui/script/ZCBankDirModel.h"
#include "devgui/script/ZCBankDirTreeWidget.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QAction>
#include <QDir>
#include <QFileDialog>
#include <QMenu>
#include <QMessageBox>
#include <QToolBar>
#include <QToolButton>
#include <QVBoxLayout>

ZCPanelBanco::ZCPanelBanco(QWidget* parent)
    : QWidget(parent), m_modelo(new ZCBankDirModel(this)), m_arbol(new ZCBankDirTreeWidget(m_modelo, this))
{
    using R = ZCGestorRecursos;
    auto* barra = new QToolBar(this);
    barra->setIconSize({16, 16});
    auto* columna = new QVBoxLayout(this);
    columna->setContentsMargins(0, 0, 0, 0);
    columna->setSpacing(0);
    columna->addWidget(barra);
    columna->addWidget(m_arbol);
    setFocusProxy(m_arbol);

    // Adds the action to the tree, whose actions are its context menu, and to those that Actualiza
    // switches. The toolbar is left to the caller.
    const auto accion = [&](R::EIdIcono icono, const QString& texto, void (ZCPanelBanco::*hace)()) {
        auto* nueva = new QAction(GetGestorRecursos()->GetIcono(icono, 0), texto, this);
        connect(nueva, &QAction::triggered, this, hace);
        m_arbol->addAction(nueva);
        m_queCambian.append(nueva);
        return nueva;
    };
    auto* menu = new QMenu(tr("Nuevo fichero"), this);
    menu->setIcon(GetGestorRecursos()->GetIcono(R::insert, 0));
    // The lambda keeps only the pointer, which stays valid because it leads to a string literal.
    for (const char* extension : {"js", "qml", "html", "css", "xml", "svg", "txt"})
        menu->addAction(QString::fromLatin1(extension), this, [this, extension] { Nuevo(extension); });
    auto* boton = new QToolButton;
    boton->setMenu(menu);
    boton->setPopupMode(QToolButton::InstantPopup);
    boton->setIcon(menu->icon());
    NombraSinTexto(boton, menu->title());
    barra->addWidget(boton);
    m_arbol->addAction(menu->menuAction());
    m_queCambian.append(menu->menuAction());
    // The button opens the menu but is not tied to its action, so what Actualiza does to the
    // action has to be copied to the button.
    connect(menu->menuAction(), &QAction::changed, boton,
            [menu, boton] { boton->setEnabled(menu->menuAction()->isEnabled()); });

    barra->addAction(accion(R::cp_nueva, tr("Nueva carpeta"), &ZCPanelBanco::NuevaCarpeta));
    barra->addAction(accion(R::ts_importarscript, tr("Importar ficheros..."), &ZCPanelBanco::ImportaFicheros));
    barra->addAction(
        accion(R::ts_importardirectorioscripts, tr("Importar una carpeta..."), &ZCPanelBanco::ImportaCarpeta));
    QAction* renombrar = accion(R::tg_edit, tr("Cambiar el nombre"), &ZCPanelBanco::Renombra);
    renombrar->setShortcut(Qt::Key_F2);
    QAction* eliminar = accion(R::tg_delete, tr("Eliminar..."), &ZCPanelBanco::Elimina);
    eliminar->setShortcut(QKeySequence::Delete);
    // These two need a chosen row. They are in m_queCambian as well, and Actualiza tells them
    // apart by this list.
    m_deUnItem = {renombrar, eliminar};
    for (QAction* una : qAsConst(m_deUnItem)) {
        // With the default context of the window, Delete and F2 would also be caught while the
        // focus is elsewhere, for instance in a text editor.
        una->setShortcutContext(Qt::WidgetShortcut);
        barra->addAction(una);
    }

    m_arbol->setContextMenuPolicy(Qt::ActionsContextMenu);
    // A double click starts no renaming, which leaves it free to open the file.
    m_arbol->setEditTriggers(QAbstractItemView::EditKeyPressed);
    connect(m_arbol, &QAbstractItemView::activated, this, [this](const QModelIndex& index) {
        ZCBankItem* item = m_modelo->getBankItem(index);
        if (m_caja && item && !item->EsCarpeta())
            emit ficheroActivado(m_caja, static_cast<ZCBankFile*>(item));
    });
    // This selection model belongs to the model that the tree has now; after a setModel the
    // connection would have to be made again.
    connect(m_arbol->selectionModel(), &QItemSelectionModel::selectionChanged, this, [this] {
        Actualiza();
        if (GetActual().isValid())
            emit elegido();
    });
    // A click on the row already selected changes no selection, yet must count as a choice. On
    // another row both signals come, so whoever listens to elegido must bear it twice.
    connect(m_arbol, &QAbstractItemView::clicked, this, &ZCPanelBanco::elegido);
    connect(GetEstibador(), &ZCMapEstibador::signalCajaModified, this, [this](const ZCMapCaja* caja) {
        if (caja == m_caja)
            Actualiza();
    });
    connect(GetEstibador(), &ZCMapEstibador::signalCajaDeleted, this, [this](const ZCMapCaja* caja) {
        // The pointer may already have become null by itself when the signal arrives; the tree
        // must be emptied then too.
        if (caja == m_caja || !m_caja)
            SetCaja(nullptr);
    });
    connect(GetEstibador(), &ZCMapEstibador::signalCajaReleida, this, [this](const ZCMapCaja* caja) {
        // The box is still the same pointer and SetCaja would return at once, so the bank is set
        // in the model directly.
        if (caja == m_caja)
            Rellena();
    });
    Actualiza();
}

void ZCPanelBanco::SetCaja(ZCMapCaja* caja)
{
    // Null always goes through, so that the model lets go of a bank whose box has already vanished
    // from m_caja.
    if (caja == m_caja && caja)
        return;
    m_caja = caja;
    Rellena();
}

void ZCPanelBanco::Rellena()
{
    m_modelo->setBankDir(m_caja ? &m_caja->GetBank() : nullptr, false);
    Actualiza();
}

void ZCPanelBanco::Actualiza()
{
    const bool puede = m_caja && SePuedeEditar(m_caja.data());
    // With an editable box and nothing chosen, making and importing stay enabled while renaming
    // and deleting do not.
    for (QAction* accion : qAsConst(m_queCambian))
        accion->setEnabled(puede && (GetActual().isValid() || !m_deUnItem.contains(accion)));
}

QModelIndex ZCPanelBanco::GetActual() const
{
    // After a deletion the row beside it is current, but nobody has chosen that.
    const QModelIndex actual = m_arbol->currentIndex();
    // Column 0 whatever the current cell, as that is where the name is edited.
    return m_arbol->selectionModel()->isSelected(actual) ? actual.sibling(actual.row(), 0) : QModelIndex();
}

QModelIndex ZCPanelBanco::GetDestino() const
{
    const QModelIndex actual = GetActual();
    // With nothing chosen both branches give an invalid index, which in Qt's models stands for the
    // root.
    return m_modelo->getTipoNodo(actual) == ZCBankDirModel::nodoFichero ? actual.parent() : actual;
}

void ZCPanelBanco::Elige(const QModelIndex& index, bool renombra)
{
    // The model made or found nothing; the selection stays as it was.
    if (!index.isValid())
        return;
    m_arbol->scrollTo(index);
    m_arbol->setCurrentIndex(index);
    if (renombra)
        m_arbol->edit(index);
}

bool ZCPanelBanco::Muestra(const QString& senda)
{
    // In "CAJA/carpeta/a.js" the first section must be the identifier of this box, and
    // "carpeta/a.js" is then looked up in the model. A path of another box leaves the selection
    // alone.
    if (!m_caja || senda.section(QLatin1Char('/'), 0, 0) != m_caja->GetIdentificador())
        return false;
    const QModelIndex index = m_modelo->GetIndexByPath(senda.section(QLatin1Char('/'), 1));
    Elige(index, false);
    return index.isValid();
}

// What the developer does

void ZCPanelBanco::Nuevo(const char* extension) { Elige(m_modelo->NuevoFichero(GetDestino(), extension), true); }
void ZCPanelBanco::NuevaCarpeta() { Elige(m_modelo->NuevaCarpeta(GetDestino()), true); }
void ZCPanelBanco::Renombra() { m_arbol->edit(GetActual()); }

void ZCPanelBanco::ImportaFicheros()
{
    // The dialog runs its own event loop, in which the panel or the box can disappear. Both are
    // looked at again before each file.
    const QPointer<ZCPanelBanco> yo(this);
    const QStringList rutas = QFileDialog::getOpenFileNames(this, tr("Importar ficheros"));
    QStringList fallidas;
    for (const QString& ruta : rutas) {
        if (!yo || !m_caja)
            return;
        // Asked anew for each file, but the folder stays the same: once a.js is imported and
        // selected in a folder, its parent is the destination of b.js.
        const QModelIndex nuevo = m_modelo->ImportarFichero(GetDestino(), ruta);
        if (!nuevo.isValid())
            fallidas.append(QDir::toNativeSeparators(ruta));
        Elige(nuevo, false);
    }
    // The message blames the reading, so it is held back when the box cannot be edited, which may
    // be the real cause.
    if (!fallidas.isEmpty() && SePuedeEditar(m_caja.data()))
        SendMensajeError(tr("No se ha podido leer:\n%1").arg(fallidas.join(QLatin1Char('\n'))));
}

void ZCPanelBanco::ImportaCarpeta()
{
    const QPointer<ZCPanelBanco> yo(this);
    const QString ruta = QFileDialog::getExistingDirectory(this, tr("Importar una carpeta"));
    if (!ruta.isEmpty() && yo && m_caja)
        Elige(m_modelo->ImportarDir(GetDestino(), QDir(ruta)), false);
}

void ZCPanelBanco::Elimina()
{
    // Persistent, to follow its row if the tree changes before the deletion, be it in PonAlDia or
    // while the question is open.
    const QPersistentModelIndex actual = GetActual();
    const QPointer<ZCPanelBanco> yo(this);
    if (!m_caja || !SePuedeEditar(m_caja.data(), true))
        return;
    GetEstibador()->PonAlDia(m_caja->GetSitio());
    // Looked up only after PonAlDia, which may have changed the bank; for the same reason the
    // right to edit is asked a second time.
    const ZCBankItem* item = yo ? m_modelo->getBankItem(actual) : nullptr;
    if (!item || !SePuedeEditar(m_caja.data(), true))
        return;
    constexpr int maximos = 10;
    QStringList usuarios = GetQuienNombraElScript(item->GetFullPath());
    QString texto = tr("¿Eliminar %1? No se puede deshacer.").arg(item->GetNombre());
    // Of 13 users the first ten are listed, followed by "...".
    if (usuarios.size() > maximos)
        usuarios = usuarios.mid(0, maximos) << QStringLiteral("...");
    if (!usuarios.isEmpty())
        texto += QLatin1String("\n\n") + tr("Lo usan:") + QLatin1Char('\n') + usuarios.join(QLatin1Char('\n'));
    QMessageBox pregunta(QMessageBox::Question, tr("Eliminar"), texto, QMessageBox::Yes | QMessageBox::No, this);
    // Names go into the text as they are, and must not be read as rich text.
    pregunta.setTextFormat(Qt::PlainText);
    pregunta.setDefaultButton(QMessageBox::No);
    if (pregunta.exec() == QMessageBox::Yes && yo)
        m_modelo->EliminarItemAt(actual);
}

#include "moc_ZCPanelBanco.cpp"
