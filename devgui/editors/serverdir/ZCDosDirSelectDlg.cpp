#include "devgui/editors/serverdir/ZCDosDirSelectDlg.h"

#include "basegui/models/ZCTreeView.h"
#include "devgui/editors/serverdir/ZCDosDirModel.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QHBoxLayout>
#include <QHeaderView>
#include <QInputDialog>
#include <QPointer>
#include <QPushButton>

ZCDosDirSelectDlg::ZCDosDirSelectDlg(bool conCrearDirectorio, QWidget* parent)
    : ZCDialog(QString(), parent), m_model(new ZCDosDirModel(this)), m_arbol(new ZCTreeView)
{
    AseguraMainLayout()->addWidget(m_arbol, 1);
    AddBotonesAceptarCancelar();
    if (conCrearDirectorio) {
        auto* crear =
            new QPushButton(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_carpeta), tr("Crear directorio"));
        crear->setAutoDefault(false);
        connect(crear, &QPushButton::clicked, this, &ZCDosDirSelectDlg::createDir);
        m_pLayoutBotones->insertWidget(1, crear);
        m_pLayoutBotones->insertSpacing(2, 8);
    }
    m_arbol->setModel(m_model);
    const auto actualiza = [this] { m_pBotonAceptar->setEnabled(GetElegida().isValid()); };
    connect(m_arbol->selectionModel(), &QItemSelectionModel::selectionChanged, this, actualiza);
    connect(m_model, &QAbstractItemModel::modelReset, this, actualiza);
    actualiza();
    // One that could not be read closes again: to open it is to ask again.
    connect(m_arbol, &QTreeView::expanded, this, [this](const QModelIndex& index) {
        if (m_model->Reintenta(index))
            m_arbol->collapse(index);
    });
    resize(sizeHint().width() * 5 / 4, sizeHint().height() * 4 / 3);
}

void ZCDosDirSelectDlg::SetInfo(const QString& servidor, const QString& enganche, unsigned int tipoCarpeta,
                                QDir::Filters filtros)
{
    m_model->SetInfo(servidor, enganche, static_cast<unsigned char>(tipoCarpeta), filtros, QDir::Name);
    QHeaderView* cabecera = m_arbol->header();
    cabecera->setStretchLastSection(false);
    cabecera->setSectionResizeMode(0, QHeaderView::Stretch);
    if (m_model->columnCount() < 2)
        return;
    constexpr int anchoTamano = 70, anchoFecha = 112;
    cabecera->resizeSection(1, anchoTamano);
    cabecera->resizeSection(2, anchoFecha);
    resize(width() + anchoTamano + anchoFecha, height());
}

void ZCDosDirSelectDlg::SetEnganche(const QString& enganche) { m_model->SetEnganche(enganche); }

void ZCDosDirSelectDlg::showEvent(QShowEvent* event)
{
    ZCDialog::showEvent(event);
    m_model->Reintenta(QModelIndex());
}

/// The marked row; Qt makes the first one current, without marking it, when a tree gets the keyboard.
QModelIndex ZCDosDirSelectDlg::GetElegida() const { return m_arbol->selectionModel()->selectedRows().value(0); }

void ZCDosDirSelectDlg::accept()
{
    const QModelIndex elegida = GetElegida();
    if (!m_model->GetPath(elegida, Path))
        return;
    EsFichero = m_model->EsFichero(elegida);
    if (!EsFichero)
        m_model->GetFicherosHijos(elegida, Ficheros);
    ZCDialog::accept();
}

void ZCDosDirSelectDlg::createDir()
{
    const QPersistentModelIndex actual = m_arbol->currentIndex().sibling(m_arbol->currentIndex().row(), 0);
    QString path;
    if (!m_model->GetPath(actual, path))
        return;
    const QPointer<ZCDosDirSelectDlg> yo(this);
    bool aceptado = false;
    const QString nombre = QInputDialog::getText(
        this, tr("Nuevo directorio"), tr("Escriba el nombre del directorio que desea crear en '%1'").arg(path),
        QLineEdit::Normal, tr("Nueva carpeta"), &aceptado);
    if (!yo || !aceptado || !actual.isValid() || !m_model->AddDirectorio(actual, nombre))
        return;
    m_arbol->setCurrentIndex(actual);
    m_arbol->expand(actual);
    const QModelIndex nuevo = m_model->GetIndexDirectorioHijo(nombre, actual);
    if (nuevo.isValid())
        m_arbol->setCurrentIndex(nuevo);
}

#include "moc_ZCDosDirSelectDlg.cpp"
