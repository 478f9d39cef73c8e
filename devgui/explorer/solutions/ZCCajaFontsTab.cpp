/*
 * Edits the fonts of a box in a table, whose rows are the only store: the first column holds the
 * key, the second shows the font as text and keeps the QFont itself as user data. Keys are edited
 * in place, fonts through PideFuente. An unsuitable key brings a warning here but stays in its
 * cell; ZCCajaDialog refuses acceptance until it is put right. The current row drives the sample
 * and the delete button.
 */
#include "devgui/explorer/solutions/ZCCajaFontsTab.h"

#include "basegui/editors/PideFuente.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QHBoxLayout>
#include <QHeaderView>
#include <QLabel>
#include <QMessageBox>
#include <QPushButton>
#include <QTableWidget>

ZCCajaFontsTab::ZCCajaFontsTab(QWidget* parent)
    : QWidget(parent), m_muestra(new QLabel(QStringLiteral("AaBbYyZz"))), m_tabla(new QTableWidget(0, 2)),
      m_eliminar(new QPushButton(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_delete, 0), tr("&Eliminar Fuente")))
{
    m_muestra->setFrameStyle(QFrame::Panel | QFrame::Sunken);
    m_muestra->setAlignment(Qt::AlignCenter);
    // Keeps the sample from taking the table's room when a large font is shown; the limit is four
    // times its width in the initial font.
    m_muestra->setMaximumWidth(4 * m_muestra->sizeHint().width());
    m_tabla->setHorizontalHeaderLabels({tr("Clave"), tr("Fuente")});
    m_tabla->setWordWrap(false);
    m_tabla->horizontalHeader()->setStretchLastSection(true);
    m_tabla->horizontalHeader()->setDefaultSectionSize(m_tabla->horizontalHeader()->defaultSectionSize() * 3 / 2);
    m_tabla->verticalHeader()->hide();
    m_tabla->setSelectionMode(QAbstractItemView::SingleSelection);
    m_tabla->setSelectionBehavior(QAbstractItemView::SelectRows);
    auto* anadir = new QPushButton(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_add, 0), tr("&Añadir Fuente"));
    auto* arriba = new QHBoxLayout;
    arriba->addWidget(m_tabla, 7);
    arriba->addWidget(m_muestra, 3);
    auto* botones = new QHBoxLayout;
    botones->addStretch();
    botones->addWidget(anadir);
    botones->addWidget(m_eliminar);
    botones->addStretch();
    auto* layout = new QVBoxLayout(this);
    layout->addLayout(arriba);
    layout->addLayout(botones);
    connect(m_tabla, &QTableWidget::currentCellChanged, this, &ZCCajaFontsTab::onFontSelChanged);
    connect(m_tabla, &QTableWidget::itemChanged, this, &ZCCajaFontsTab::onItemTextChanged);
    connect(m_tabla, &QTableWidget::itemActivated, this, &ZCCajaFontsTab::onItemActivated);
    connect(anadir, &QPushButton::clicked, this, &ZCCajaFontsTab::onAddFont);
    connect(m_eliminar, &QPushButton::clicked, this, &ZCCajaFontsTab::onDelFont);
    EnDisableControles();
}

void ZCCajaFontsTab::SetFonts(QMapIterator<QString, QFont>& i)
{
    // Starts from wherever the iterator stands and leaves it at the end. Rows are added to those
    // already there, and the last one becomes current.
    while (i.hasNext()) {
        i.next();
        AddFontItem(i.key(), i.value());
    }
}

int ZCCajaFontsTab::AddFontItem(const QString& clave, const QFont& font)
{
    // Setting cells emits itemChanged; the flag keeps onItemTextChanged from warning about keys
    // that nobody has typed.
    m_llenando = true;
    const int row = m_tabla->rowCount();
    m_tabla->insertRow(row);
    m_tabla->setItem(row, 0, new QTableWidgetItem(clave));
    auto* fuente = new QTableWidgetItem(font.toString());
    fuente->setFlags(Qt::ItemIsSelectable | Qt::ItemIsEnabled);
    fuente->setData(Qt::UserRole, font);
    m_tabla->setItem(row, 1, fuente);
    // Comes after both cells are in place, because onFontSelChanged reads the font of the row at
    // once.
    m_tabla->setCurrentCell(row, 0);
    m_llenando = false;
    return row;
}

int ZCCajaFontsTab::GetNumeroFonts() const { return m_tabla->rowCount(); }
// This and GetFontAt need a row from 0 to GetNumeroFonts() - 1: item() gives null for others, and
// it is used unchecked.
QString ZCCajaFontsTab::GetFontKeyAt(int row) const { return m_tabla->item(row, 0)->text(); }
QFont ZCCajaFontsTab::GetFontAt(int row) const { return m_tabla->item(row, 1)->data(Qt::UserRole).value<QFont>(); }

int ZCCajaFontsTab::BuscaKey(const QString& clave) const
{
    for (int row = 0; row < m_tabla->rowCount(); ++row)
        if (GetFontKeyAt(row) == clave)
            return row;
    return -1;
}

void ZCCajaFontsTab::onFontSelChanged(int row, int, int, int)
{
    // The row is -1 when no cell is current, and the sample then returns to the default font.
    m_muestra->setFont(row >= 0 && m_tabla->item(row, 1) ? GetFontAt(row) : QFont());
    EnDisableControles();
}

void ZCCajaFontsTab::onItemTextChanged(QTableWidgetItem* celda)
{
    // Changes in column 1 come from onItemActivated and have no key to check.
    if (m_llenando || celda->row() < 0 || celda->column() != 0)
        return;
    QString aviso;
    if (celda->text().isEmpty())
        aviso = tr("La clave de la fuente está vacía");
    for (int row = 0; row < m_tabla->rowCount(); ++row)
        if (row != celda->row() && !celda->text().isEmpty() && GetFontKeyAt(row) == celda->text())
            aviso = tr("Ya existe otra fuente con esa clave");
    if (!aviso.isEmpty())
        QMessageBox::warning(this, QString(), aviso, QMessageBox::Ok);
}

void ZCCajaFontsTab::onItemActivated(QTableWidgetItem* celda)
{
    if (celda->column() != 1)
        return;
    QFont font = GetFontAt(celda->row());
    if (!PideFuente(font, this))
        return;
    // Text and user data must change together: the table shows the first, while GetFontAt returns
    // the second. The current cell stays the same, so the sample is set here too.
    celda->setText(font.toString());
    celda->setData(Qt::UserRole, font);
    m_muestra->setFont(font);
}

void ZCCajaFontsTab::onAddFont()
{
    QFont font;
    if (!PideFuente(font, this))
        return;
    QString clave = tr("Nueva");
    // Tries the plain word first, then numbers: with Nueva and Nueva1 in use, the key becomes
    // Nueva2.
    for (int n = 1; BuscaKey(clave) >= 0; ++n)
        clave = tr("Nueva") + QString::number(n);
    // Opens the key of the new row for editing, so that it can be replaced at once.
    m_tabla->editItem(m_tabla->item(AddFontItem(clave, font), 0));
}

// The button is enabled only with a current row, so the index is valid here.
void ZCCajaFontsTab::onDelFont() { m_tabla->removeRow(m_tabla->currentRow()); }

void ZCCajaFontsTab::EnDisableControles() { m_eliminar->setEnabled(m_tabla->currentRow() >= 0); }

#include "moc_ZCCajaFontsTab.cpp"
