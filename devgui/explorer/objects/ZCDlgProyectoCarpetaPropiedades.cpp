/*
 * Edits title, text colour and icon of a folder, and leaves the folder untouched until the dialog
 * is accepted. InitControls fills the widgets from the folder and InitView lays them out. A chosen
 * colour goes to m_color through OnCambiaColor, while title and icon stay in their widgets; accept
 * then compares all three with the folder and writes them together.
 */
#include "devgui/explorer/objects/ZCDlgProyectoCarpetaPropiedades.h"

#include "basegui/app/ZCMainWindow.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/undo/ZCUndoCommandProyecto.h"
#include "devgui/editors/undo/ZCUndoStacker.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "devgui/widgets/colores/ZCEditBrowserColor.h"

#include <QLabel>
#include <QLineEdit>
#include <QListWidget>
#include <QPushButton>
#include <QVBoxLayout>

// Icons are numbered from 0, so the list offers 0 to 38.
static constexpr int numeroIconosCarpeta = 39;

ZCDlgProyectoCarpetaPropiedades::ZCDlgProyectoCarpetaPropiedades(QWidget* parent, ZCProyectoCarpeta* carpeta,
                                                                 ZCMapCaja* caja)
    : ZCDialog(tr("Propiedades de carpeta"), parent), m_carpeta(carpeta), m_caja(caja), m_color(carpeta->GetColor()),
      m_nombre(new QLineEdit(carpeta->GetTitulo(), this)), m_editorColor(new ZCEditBrowserColor(this, QColor())),
      m_iconos(new QListWidget(this))
{
    InitControls();
    InitView();
}

void ZCDlgProyectoCarpetaPropiedades::InitControls()
{
    m_nombre->selectAll();
    m_editorColor->SetColor(m_color);
    m_iconos->setViewMode(QListView::ListMode);
    m_iconos->setDragEnabled(false);
    for (int i = 0; i < numeroIconosCarpeta; ++i) {
        QString titulo, ruta;
        ZCProyectoCarpeta::GetTituloIcono(quint16(i), titulo);
        ZCProyectoCarpeta::GetMimeSourceIcos(quint16(i), ruta);
        auto* fila = new QListWidgetItem(GetGestorRecursos()->GetIconoDeRuta(ruta), titulo, m_iconos);
        fila->setData(Qt::UserRole, i);
    }
    // Works because row and icon number are the same here. A stored number above 38 selects no
    // row, and accept keeps that number as long as none becomes current.
    m_iconos->setCurrentRow(m_carpeta->GetIcono());
    // The two slots share a name, so QOverload has to pick one by its parameters: the editor
    // passes a colour, the button in InitView passes none.
    connect(m_editorColor, &ZCEditBrowserColor::colorSelected, this,
            QOverload<const ZCColor&>::of(&ZCDlgProyectoCarpetaPropiedades::OnCambiaColor));
    connect(m_iconos, &QListWidget::itemDoubleClicked, this, &ZCDlgProyectoCarpetaPropiedades::accept);
}

void ZCDlgProyectoCarpetaPropiedades::InitView()
{
    auto* quitar = new QPushButton(tr("&Quitar color"), this);
    connect(quitar, &QPushButton::clicked, this, QOverload<>::of(&ZCDlgProyectoCarpetaPropiedades::OnCambiaColor));
    auto* color = new QHBoxLayout;
    color->addWidget(m_editorColor);
    color->addWidget(quitar);
    auto* contenido = new QVBoxLayout;
    contenido->setSpacing(5);
    contenido->setContentsMargins(10, 15, 10, 10);
    contenido->addWidget(new QLabel(tr("Nombre de la carpeta"), this));
    contenido->addWidget(m_nombre);
    contenido->addSpacing(7);
    contenido->addWidget(new QLabel(tr("Selección de color del texto"), this));
    contenido->addLayout(color);
    contenido->addSpacing(7);
    contenido->addWidget(new QLabel(tr("Icono de la carpeta"), this));
    contenido->addWidget(m_iconos);
    AseguraMainLayout()->addLayout(contenido);
    AddBotonesAceptarCancelar();
}

void ZCDlgProyectoCarpetaPropiedades::OnCambiaColor()
{
    // Set directly, so that the result does not depend on the editor announcing a colour that code
    // has given it.
    m_color = ZCColor(QColor(0, 0, 0, 255));
    m_editorColor->SetColor(m_color);
}

void ZCDlgProyectoCarpetaPropiedades::accept()
{
    const QListWidgetItem* fila = m_iconos->currentItem();
    // Done before the comparison, so a title filled in from the icon counts as a change like a
    // typed one.
    if (m_nombre->text().isEmpty() && fila)
        m_nombre->setText(fila->text());
    const quint16 icono = fila ? quint16(fila->data(Qt::UserRole).toInt()) : m_carpeta->GetIcono();
    const QColor color = m_color.getColor(QPalette::Active);
    if (m_nombre->text() != m_carpeta->GetTitulo() || color != m_carpeta->GetColor() ||
        icono != m_carpeta->GetIcono()) {
        // Asked after a difference is found: an unchanged dialog closes even where the box cannot
        // be edited. A refusal returns without closing.
        if (!SePuedeEditar(m_caja, true))
            return; // what was typed stays
        // The command is created before the first setter, while the folder still has its old
        // values.
        const ZCUndoStacker apila(GetMainWindow() ? GetMainWindow()->GetUndoStack() : nullptr,
                                  new ZCUndoCommandProyecto(m_caja, ZCUndoCommandProyecto::cambioCarpeta));
        m_carpeta->SetTitulo(m_nombre->text());
        m_carpeta->SetColor(color);
        m_carpeta->SetIcono(icono);
        m_caja->SetModified();
    }
    QDialog::accept();
}

#include "moc_ZCDlgProyectoCarpetaPropiedades.cpp"
