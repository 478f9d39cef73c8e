/*
 * Edits named palettes that live entirely in the entries of the combo box, the name as an entry's
 * text and the QPalette as its data. SetPaletas fills them, a change of the current entry rebuilds
 * the tree with one row per colour role, and activating a row writes the chosen colour straight
 * back into the entry. GetPaletas reads the entries out again, so the manager that was handed in
 * stays as it was.
 */
#include "devgui/explorer/solutions/ZCCajaColoresTab.h"

#include "core/model/ZCGestorPaletas.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QColorDialog>
#include <QComboBox>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>
#include <QTreeWidget>
#include <QVBoxLayout>

ZCCajaColoresTab::ZCCajaColoresTab(QWidget* parent)
    : QWidget(parent), m_paletas(new QComboBox), m_colores(new QTreeWidget),
      m_eliminar(new QPushButton(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_delete, 0), tr("&Eliminar Paleta")))
{
    // With NoInsert, Enter adds no entry for the typed text; the text goes to onChangePaletaName,
    // which renames the current one.
    m_paletas->setEditable(true);
    m_paletas->setInsertPolicy(QComboBox::NoInsert);
    m_colores->setHeaderLabel(tr("Colores de la paleta"));
    m_colores->setRootIsDecorated(false);
    auto* anadir = new QPushButton(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_add, 0), tr("&Añadir Paleta"));
    auto* botones = new QHBoxLayout;
    botones->addStretch();
    botones->addWidget(anadir);
    botones->addWidget(m_eliminar);
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(new QLabel(tr("Paleta:")));
    layout->addWidget(m_paletas);
    layout->addWidget(m_colores);
    layout->addLayout(botones);
    connect(m_paletas, QOverload<int>::of(&QComboBox::currentIndexChanged), this, &ZCCajaColoresTab::onChangePaleta);
    connect(m_paletas, &QComboBox::editTextChanged, this, &ZCCajaColoresTab::onChangePaletaName);
    connect(m_colores, &QTreeWidget::itemActivated, this, &ZCCajaColoresTab::onColor);
    connect(anadir, &QPushButton::clicked, this, &ZCCajaColoresTab::onAddPaleta);
    connect(m_eliminar, &QPushButton::clicked, this, &ZCCajaColoresTab::onDelPaleta);
    EnDisableControles();
}

void ZCCajaColoresTab::SetPaletas(const ZCGestorPaletas* paletas)
{
    m_paletas->clear();
    m_colores->clear();
    // The first addItem into the empty combo box makes that entry current, and so onChangePaleta
    // fills the tree without a further call.
    for (auto i = paletas->paletas.begin(); i != paletas->paletas.end(); ++i)
        m_paletas->addItem(i.key(), *i);
    EnDisableControles();
}

QList<QPair<QString, QPalette>> ZCCajaColoresTab::GetPaletas() const
{
    QList<QPair<QString, QPalette>> paletas;
    for (int i = 0; i < m_paletas->count(); ++i)
        paletas.append({m_paletas->itemText(i), m_paletas->itemData(i).value<QPalette>()});
    return paletas;
}

static void PonColor(QTreeWidgetItem* fila, const QColor& color)
{
    QPixmap muestra(16, 16);
    muestra.fill(color);
    fila->setIcon(0, muestra);
    fila->setData(0, Qt::UserRole, color);
}

void ZCCajaColoresTab::onChangePaleta(int i)
{
    m_colores->clear();
    if (i >= 0) {
        const auto paleta = m_paletas->itemData(i).value<QPalette>();
        for (int rol = 0; rol < 20; ++rol) {
            // The role number is kept as the type of the row, from which onColor learns what to
            // change: the row made with rol 10 changes QPalette::Window.
            auto* fila = new QTreeWidgetItem(m_colores, rol);
            fila->setText(0, ZCGestorPaletas::getDescripcionColorRole(QPalette::ColorRole(rol)));
            PonColor(fila, paleta.color(QPalette::Current, QPalette::ColorRole(rol)));
        }
    }
    EnDisableControles();
}

void ZCCajaColoresTab::onChangePaletaName(const QString& texto)
{
    const int i = m_paletas->currentIndex();
    // Choosing another entry changes the text of the line too, to the name which that entry
    // already has; the comparison lets this pass.
    if (i < 0 || m_paletas->itemText(i) == texto)
        return;
    // The combo box sets its line anew, which would put the cursor at the end.
    const int cursor = m_paletas->lineEdit()->cursorPosition();
    m_paletas->setItemText(i, texto);
    m_paletas->lineEdit()->setCursorPosition(cursor);
}

static bool PideColor(QWidget* padre, QColor& color)
{
    // A cancelled dialog gives an invalid colour; `color` then keeps its value and the callers
    // change nothing.
    const QColor elegido = QColorDialog::getColor(color, padre, QString(), QColorDialog::ShowAlphaChannel);
    if (elegido.isValid())
        color = elegido;
    return elegido.isValid();
}

void ZCCajaColoresTab::onColor(QTreeWidgetItem* fila, int)
{
    const int i = m_paletas->currentIndex();
    auto color = fila->data(0, Qt::UserRole).value<QColor>();
    if (i < 0 || !PideColor(this, color))
        return;
    // New data for an entry does not signal a change of index, so the tree is not rebuilt and the
    // row is painted here.
    PonColor(fila, color);
    auto paleta = m_paletas->itemData(i).value<QPalette>();
    // Sets the active, inactive and disabled groups alike, although the tree shows just the
    // current group.
    paleta.setBrush(QPalette::All, QPalette::ColorRole(fila->type()), QBrush(color));
    m_paletas->setItemData(i, paleta);
}

void ZCCajaColoresTab::onAddPaleta()
{
    QColor color(192, 192, 192);
    if (!PideColor(this, color))
        return;
    // The search starts after the number of entries and skips names in use: with Paleta1 and
    // Paleta3 there, n starts at 3 and ends at 4.
    int n = m_paletas->count() + 1;
    while (m_paletas->findText(QStringLiteral("Paleta%1").arg(n), Qt::MatchExactly | Qt::MatchCaseSensitive) >= 0)
        ++n;
    m_paletas->addItem(QStringLiteral("Paleta%1").arg(n), QPalette(color));
    m_paletas->setCurrentIndex(m_paletas->count() - 1);
}

// Removal makes another entry current, or none, and onChangePaleta then refills the tree and sets
// the button.
void ZCCajaColoresTab::onDelPaleta() { m_paletas->removeItem(m_paletas->currentIndex()); }

void ZCCajaColoresTab::EnDisableControles() { m_eliminar->setEnabled(m_paletas->currentIndex() >= 0); }

#include "moc_ZCCajaColoresTab.cpp"
