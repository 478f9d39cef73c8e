/*
 * Edits an ordered list of languages with their countries. The two combos choose a QLocale, which
 * onAdd checks and AddIdioma stores in a row; GetIdiomas reads the locales back from the rows, not
 * from their texts. The position in the language combo stands for the value of QLocale::Language
 * less one, and the constructor, CargaCountries and onAdd all rely on that. Whatever changes the
 * rows or the current one ends in EnDisableControles.
 */
#include "devgui/explorer/solutions/ZCCajaIdiomasTab.h"

#include "core/values/ZCGestorMensajes.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QComboBox>
#include <QLabel>
#include <QPushButton>
#include <QTreeWidget>
#include <QVBoxLayout>

ZCCajaIdiomasTab::ZCCajaIdiomasTab(QWidget* parent) : ZCCajaIdiomasTab(tr("Idiomas seleccionados:"), QString(), parent)
{
}

ZCCajaIdiomasTab::ZCCajaIdiomasTab(const QString& textoLista, const QString& textoNuevo, QWidget* parent)
    : QWidget(parent), m_lista(new QTreeWidget), m_idioma(new QComboBox), m_pais(new QComboBox)
{
    m_lista->setHeaderLabels({tr("Idioma"), tr("País")});
    m_lista->setRootIsDecorated(false);
    constexpr int ultimoIdioma = 313;
    // Position 0 holds language 1, position 1 language 2 and so on, so this combo must not be
    // sorted or have entries left out.
    for (int i = 1; i <= ultimoIdioma; ++i)
        m_idioma->addItem(QLocale::languageToString(QLocale::Language(i)));
    auto* botones = new QHBoxLayout;
    botones->addStretch();
    // Buttons stand in the order of these calls. The one for adding is not kept in a member,
    // because it is never disabled.
    const auto boton = [&](ZCGestorRecursos::EIdIcono icono, const QString& texto, void (ZCCajaIdiomasTab::*haz)()) {
        auto* nuevo = new QPushButton(GetGestorRecursos()->GetIcono(icono, 0), texto);
        connect(nuevo, &QPushButton::clicked, this, haz);
        botones->addWidget(nuevo);
        return nuevo;
    };
    boton(ZCGestorRecursos::tg_add, tr("&Añadir"), &ZCCajaIdiomasTab::onAdd);
    m_eliminar = boton(ZCGestorRecursos::tg_delete, tr("&Eliminar"), &ZCCajaIdiomasTab::onDel);
    m_subir = boton(ZCGestorRecursos::tg_arrow_up, tr("&Subir"), &ZCCajaIdiomasTab::onUp);
    m_bajar = boton(ZCGestorRecursos::tg_arrow_down, tr("&Bajar"), &ZCCajaIdiomasTab::onDown);
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(new QLabel(textoLista));
    layout->addWidget(m_lista);
    if (!textoNuevo.isEmpty())
        layout->addWidget(new QLabel(textoNuevo));
    layout->addWidget(m_idioma);
    layout->addWidget(m_pais);
    layout->addLayout(botones);
    // Connected after the combo is filled, so the first countries have to be loaded by hand below.
    // EnDisableControles uses the three button members, which must exist before the list can
    // signal.
    connect(m_idioma, QOverload<int>::of(&QComboBox::currentIndexChanged), this, &ZCCajaIdiomasTab::CargaCountries);
    connect(m_lista, &QTreeWidget::currentItemChanged, this, &ZCCajaIdiomasTab::EnDisableControles);
    CargaCountries(-1);
    EnDisableControles();
}

// Appends the row without looking for duplicates; GetIdiomas leaves them out.
void ZCCajaIdiomasTab::AddIdioma(const QLocale& locale)
{
    auto* fila = new QTreeWidgetItem(
        m_lista, {QLocale::languageToString(locale.language()), QLocale::countryToString(locale.country())});
    fila->setData(0, Qt::UserRole, locale);
}

// A repeated locale keeps its first place: rows es, en, es give es, en.
QList<QLocale> ZCCajaIdiomasTab::GetIdiomas() const
{
    QList<QLocale> idiomas;
    for (int i = 0; i < m_lista->topLevelItemCount(); ++i) {
        const QLocale locale = m_lista->topLevelItem(i)->data(0, Qt::UserRole).toLocale();
        if (!idiomas.contains(locale))
            idiomas.append(locale);
    }
    return idiomas;
}

// A negative position means the current one. "Any country" is put in front where Qt does not list
// it, so the country combo has at least one entry. The position of a country changes with the
// language, so its value is kept as item data.
void ZCCajaIdiomasTab::CargaCountries(int i)
{
    const auto idioma = QLocale::Language((i < 0 ? m_idioma->currentIndex() : i) + 1);
    QList<QLocale::Country> paises = QLocale::countriesForLanguage(idioma);
    if (!paises.contains(QLocale::AnyCountry))
        paises.prepend(QLocale::AnyCountry);
    m_pais->clear();
    for (QLocale::Country pais : qAsConst(paises))
        m_pais->addItem(QLocale::countryToString(pais), int(pais));
}

void ZCCajaIdiomasTab::onAdd()
{
    if (m_idioma->currentIndex() < 0 || m_pais->currentIndex() < 0)
        return;
    const auto idioma = QLocale::Language(m_idioma->currentIndex() + 1);
    const QLocale locale(idioma, QLocale::Country(m_pais->currentData().toInt()));
    if (locale.language() != idioma) { // it is the program's own then
        SendMensajeError(tr("Este ordenador no sabe cómo se escriben números y fechas en este idioma: %1. No se ha "
                            "añadido.")
                             .arg(m_idioma->currentText()),
                         ZCGestorMensajes::Aviso);
        return;
    }
    // Only the language had to match. QLocale may settle on another country than the chosen one,
    // notably for "any country", and the row shows the one it settled on.
    AddIdioma(locale);
    m_lista->setCurrentItem(m_lista->topLevelItem(m_lista->topLevelItemCount() - 1));
    EnDisableControles();
}

// Deleting an item also takes it out of the tree, and with no current item this deletes null,
// which does nothing.
void ZCCajaIdiomasTab::onDel()
{
    delete m_lista->currentItem();
    EnDisableControles();
}

// Does nothing without a current row or beyond either end. The target counts in the list without
// the row: of A, B, C, moving A by 1 leaves B, C and inserts at 1, which gives B, A, C. Taking the
// row out changes the current one, so it is set again.
void ZCCajaIdiomasTab::Mueve(int pasos)
{
    const int row = m_lista->indexOfTopLevelItem(m_lista->currentItem());
    if (row >= 0 && row + pasos >= 0 && row + pasos < m_lista->topLevelItemCount()) {
        QTreeWidgetItem* fila = m_lista->takeTopLevelItem(row);
        m_lista->insertTopLevelItem(row + pasos, fila);
        m_lista->setCurrentItem(fila);
    }
    EnDisableControles();
}

void ZCCajaIdiomasTab::onUp() { Mueve(-1); }
void ZCCajaIdiomasTab::onDown() { Mueve(1); }

// Without a current item the row is -1 and all three are disabled. In a list of 3, row 2 cannot go
// down, as 2 + 1 is not less than 3.
void ZCCajaIdiomasTab::EnDisableControles()
{
    const int row = m_lista->indexOfTopLevelItem(m_lista->currentItem());
    m_eliminar->setEnabled(row >= 0);
    m_subir->setEnabled(row > 0);
    m_bajar->setEnabled(row >= 0 && row + 1 < m_lista->topLevelItemCount());
}

#include "moc_ZCCajaIdiomasTab.cpp"
