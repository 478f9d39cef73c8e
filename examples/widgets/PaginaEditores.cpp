/*
 * Lays out a table with a row for each kind of editor and a column for each state. PaginaEditores
 * gives Fila a function that makes a fresh editor with its value; Fila calls it five times and
 * changes each result to suit its column. The editors share no type beyond QWidget here, so Fila
 * reaches their features by name or through the line edit inside.
 */
#include "examples/widgets/Paginas.h"

#include "basegui/editors/ZDateEditBrowser.h"
#include "basegui/editors/ZDateTimeEditBrowser.h"
#include "basegui/editors/ZLineEditBrowser.h"
#include "basegui/editors/ZNumberSpinBoxBrowser.h"
#include "basegui/editors/ZTimeEditBrowser.h"

#include <QGridLayout>
#include <QLabel>
#include <QMenu>
#include <QRegularExpressionValidator>

#include <functional>

namespace {
/// One row of the table: the same editor with a value, read-only, empty, with a text that is no value, and disabled.
void Fila(QGridLayout* layout, const QString& nombre, const std::function<QWidget*()>& crea, const char* erroneo)
{
    // The headings already hold row 0, so the first call gets row 1 and each further call the next
    // one.
    const int numeroFila = layout->rowCount();
    auto* label = new QLabel(nombre);
    layout->addWidget(label, numeroFila, 0);
    // The value of i stands for the state, and its order has to match the headings written in
    // PaginaEditores.
    for (int i = 0; i < 5; ++i) {
        QWidget* editor = crea();
        // A click on the letter marked with & in the label moves the focus to the first editor of
        // the row by keyboard.
        if (i == 0)
            label->setBuddy(editor);
        // Set by name because QWidget has no such property. On an editor without it, Qt would just
        // store a dynamic property and nothing would become read-only.
        if (i == 1)
            editor->setProperty("readOnly", true);
        // Works only if clear is a slot or invokable; otherwise the call fails at run time, not
        // when compiling.
        if (i == 2)
            QMetaObject::invokeMethod(editor, "clear");
        if (i == 3) {
            // The text goes straight into the line edit, since setters for numbers or dates could
            // not take it. Each function given to Fila must therefore return a QLineEdit or a
            // widget that contains one.
            auto* lineEdit = qobject_cast<QLineEdit*>(editor);
            (lineEdit ? lineEdit : editor->findChild<QLineEdit*>())->setText(QString::fromUtf8(erroneo));
        }
        if (i == 4)
            editor->setEnabled(false);
        layout->addWidget(editor, numeroFila, i + 1);
    }
}
} // namespace

QWidget* PaginaEditores()
{
    auto* pagina = new QWidget;
    auto* exterior = new QVBoxLayout(pagina);
    exterior->setContentsMargins(24, 20, 24, 20);
    exterior->addWidget(Titulo(QStringLiteral("Editores y sus estados")));
    exterior->addSpacing(8);
    auto* layout = new QGridLayout;
    layout->setHorizontalSpacing(12);
    layout->setVerticalSpacing(9);
    // Column 0 belongs to the names of the editors.
    int numeroColumna = 1;
    for (const char* estado : {"Con valor", "Solo lectura", "Sin valor", "Erróneo", "Desactivado"})
        layout->addWidget(Leyenda(QString::fromUtf8(estado)), 0, numeroColumna++);

    Fila(
        layout, QStringLiteral("&Texto"),
        [] {
            auto* editor = new ZLineEdit;
            editor->setText(QStringLiteral("Ana Hernández"));
            editor->setPlaceholderText(QStringLiteral("Nombre"));
            // Asks for two words with a space between. "Ana Hernández" matches, while "Hernández"
            // alone is only the beginning of a match. setText() does not consult the validator, so
            // the unfit text still gets in.
            editor->setValidator(
                new QRegularExpressionValidator(QRegularExpression(QStringLiteral("\\S+ \\S+")), editor));
            return editor;
        },
        "Hernández");
    Fila(
        layout, QStringLiteral("&Número"),
        [] {
            auto* editor = new ZNumberSpinBox;
            // The range comes before the value, as a spin box limits a value to the range it has
            // at that moment. The text "-" for the fourth column is a sign without a number.
            editor->setRange(-1e9, 1e9);
            editor->setValue(34567.89);
            return editor;
        },
        "-");
    Fila(
        layout, QStringLiteral("&Importe"),
        [] {
            auto* editor = new ZNumberSpinBox;
            editor->setRange(-1e9, 1e9);
            editor->SetFormatoNumerico(ZNumberSpinBox::FormatoMoneda);
            editor->setValue(-2450.5);
            return editor;
        },
        "-");
    Fila(
        layout, QStringLiteral("&Peso"),
        [] {
            auto* editor = new ZNumberSpinBox;
            editor->setRange(0, 1000);
            // Also set before the value: 12.375 needs all three decimals, and a spin box rounds to
            // those it has.
            editor->setDecimals(3);
            editor->setSuffix(QStringLiteral(" kg"));
            editor->setButtonSymbols(QAbstractSpinBox::PlusMinus);
            editor->setValue(12.375);
            return editor;
        },
        "-");
    // The wrong text names 31 February, a day that no year has.
    Fila(
        layout, QStringLiteral("&Fecha"),
        [] {
            auto* editor = new ZDateEdit;
            editor->setCalendarPopup(true);
            editor->setDate(QDate(2026, 3, 14));
            return editor;
        },
        "31/02");
    // In 25:70 both parts are out of range, the hour above 23 and the minute above 59.
    Fila(
        layout, QStringLiteral("&Hora"),
        [] {
            auto* editor = new ZTimeEdit;
            editor->setTime(QTime(9, 30));
            return editor;
        },
        "25:70");
    // Here the wrong text has the month 13, while its time is valid.
    Fila(
        layout, QStringLiteral("F&echa y hora"),
        [] {
            auto* editor = new ZDateTimeEdit;
            editor->setCalendarPopup(true);
            editor->setDateTime(QDateTime(QDate(2026, 3, 14), QTime(9, 30)));
            return editor;
        },
        "14/13 9:30");
    Fila(
        layout, QStringLiteral("Texto con &botón"),
        [] {
            auto* editor = new ZLineEditBrowser;
            // The validator goes to the inner line edit. It asks for CLI- and five digits, so
            // "421" fails for want of the prefix.
            editor->m_pLineEdit->setValidator(
                new QRegularExpressionValidator(QRegularExpression(QStringLiteral("CLI-\\d{5}")), editor));
            editor->setText(QStringLiteral("CLI-00421"));
            return editor;
        },
        "421");
    Fila(
        layout, QStringLiteral("Número con &menú"),
        [] {
            auto* editor = new ZNumberSpinBoxBrowser;
            editor->ShowButton(false);
            // The function runs once for each column, so each editor gets a menu of its own, which
            // is deleted with it.
            auto* menu = new QMenu(editor);
            menu->addAction(QStringLiteral("Calcular de nuevo"));
            menu->addAction(QStringLiteral("Precio anterior"));
            editor->SetMenu(menu);
            editor->ShowBotonMenu(true);
            editor->setValue(42);
            return editor;
        },
        "-");
    // Unlike the row above, this one does not call ShowButton(), so the editor's own button stays
    // as it is by default. The wrong date is 31 November, a month of 30 days.
    Fila(
        layout, QStringLiteral("Fecha con bo&tones"),
        [] {
            auto* editor = new ZDateEditBrowser;
            auto* menu = new QMenu(editor);
            menu->addAction(QStringLiteral("Fin de mes"));
            editor->SetMenu(menu);
            editor->ShowBotonMenu(true);
            editor->setDate(QDate(2026, 12, 31));
            return editor;
        },
        "31/11");
    exterior->addLayout(layout);
    exterior->addStretch();
    return pagina;
}
