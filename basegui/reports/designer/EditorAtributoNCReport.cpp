/*
 * Builds the input widget for one attribute of a report, chosen by the attribute's type. Each
 * editor is a widget with three functions: one reads its value as text, one sets it, and one
 * connects a callback for changes made by the user. Empty text stands for an attribute that is not
 * there, and the lists, numbers and check boxes each have a state for it. Setting a value is meant
 * to be silent, so each kind uses a signal that only the user causes, or blocks its signals
 * meanwhile. The functions hold a bare pointer to the widget, which has no parent yet, so they are
 * valid only while it lives.
 */
#include "basegui/reports/designer/EditorAtributoNCReport.h"

#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/TodasLasTeclas.h"
#include "basegui/reports/designer/TextosNCReport.h"

#include <QAction>
#include <QCheckBox>
#include <QColorDialog>
#include <QComboBox>
#include <QCoreApplication>
#include <QDoubleSpinBox>
#include <QFontDatabase>
#include <QLineEdit>
#include <QLocale>
#include <QPageSize>

#include <cmath>
#include <memory>

using EditorNCReport = EditorAtributoNCReport;

namespace {

/// Without zeros at the end.
class NumeroNCReport : public TodasLasTeclas<QDoubleSpinBox>
{
protected:
    QString textFromValue(double valor) const override
    {
        constexpr int cifras = 8;
        QLocale idioma = locale();
        idioma.setNumberOptions(QLocale::OmitGroupSeparator);
        // 12.50 is shown as 12.5, with the decimal sign of the user's language. Group separators
        // are left out.
        return idioma.toString(valor, 'g', cifras);
    }
};

// Free functions have no tr() of their own. The context has to be the same as in
// QT_TRANSLATE_NOOP, or the translation is not found.
QString TextoEditor(const char* texto) { return QCoreApplication::translate("EditorAtributoNCReport", texto); }

EditorNCReport CreaLinea()
{
    auto* linea = new QLineEdit;
    return {linea, [linea] { return linea->text(); },
            [linea](const QString& valor) {
                // Setting the same text again would move the cursor.
                if (linea->text() != valor)
                    linea->setText(valor);
            },
            [linea](QObject* quien, const std::function<void()>& hace) {
                // Comes with Enter or when the field loses the focus, not with each key, and not
                // from setText.
                QObject::connect(linea, &QLineEdit::editingFinished, quien, hace);
            }};
}

QString SinIndicar() { return TextoEditor(QT_TRANSLATE_NOOP("EditorAtributoNCReport", "Sin indicar")); }

/// Texts to choose from, with their values. One that is not among them is shown as it is.
EditorNCReport CreaLista(const QVector<QPair<QString, QString>>& entradas)
{
    auto* lista = new QComboBox;
    // No focus through the mouse wheel, as somebody may only be scrolling past.
    lista->setFocusPolicy(Qt::StrongFocus);
    // Otherwise the longest entry, such as a font name, would set the width.
    lista->setSizeAdjustPolicy(QComboBox::AdjustToMinimumContentsLengthWithIcon);
    for (const auto& entrada : entradas)
        lista->addItem(entrada.first, entrada.second);
    return {lista, [lista] { return lista->currentData().toString(); },
            [lista](const QString& valor) {
                // A value unknown here, such as a font that this computer lacks, gets its own
                // entry, so that reading returns it unchanged.
                if (lista->findData(valor) < 0)
                    lista->addItem(valor, valor);
                lista->setCurrentIndex(lista->findData(valor));
            },
            [lista](QObject* quien, const std::function<void()>& hace) {
                // activated comes only from the user, not from setCurrentIndex.
                QObject::connect(lista, QOverload<int>::of(&QComboBox::activated), quien, [hace] { hace(); });
            }};
}

/// Below the smallest value lies "no attribute"; of places and sizes that is 0.
EditorNCReport CreaNumero(const AtributoNCReport& atributo)
{
    static const QStringList sinValorCero{QStringLiteral("x"), QStringLiteral("y"), QStringLiteral("w"),
                                          QStringLiteral("h"), QStringLiteral("height")};
    const bool siempre = sinValorCero.contains(QLatin1String(atributo.nombre));
    auto* numero = new NumeroNCReport;
    const bool milimetros = atributo.tipo == AtributoNCReport::Milimetros;
    numero->setFocusPolicy(Qt::StrongFocus);
    numero->setDecimals(milimetros ? 2 : 1);
    if (milimetros)
        numero->setSuffix(QStringLiteral(" mm"));
    // With a minimum of 1 the range begins at 0, which is shown as "Sin indicar" and read as
    // empty. The names listed above begin at 0 and show it as a number.
    numero->setRange(siempre ? 0 : atributo.minimo - 1, atributo.maximo);
    if (!siempre)
        numero->setSpecialValueText(SinIndicar());
    // One change for a finished number, not one for each digit.
    numero->setKeyboardTracking(false);
    return {numero,
            [numero, atributo] {
                // Takes in what has been typed but not confirmed yet; without it value() could
                // still be the old number.
                numero->interpretText();
                const double valor = numero->value();
                // Written with a decimal point in every language, unlike the text on the screen.
                return valor < atributo.minimo ? QString() : QString::number(std::round(valor * 100) / 100);
            },
            [numero](const QString& valor) {
                // valueChanged also comes from setValue, so without this, setting a value would
                // count as a change by the user.
                const QSignalBlocker callado(numero);
                numero->setValue(valor.isEmpty() ? numero->minimum() : valor.toDouble());
            },
            [numero](QObject* quien, const std::function<void()>& hace) {
                QObject::connect(numero, QOverload<double>::of(&QDoubleSpinBox::valueChanged), quien,
                                 [hace] { hace(); });
            }};
}

EditorNCReport CreaSiNo()
{
    auto* casilla = new QCheckBox;
    // Only "yes" checks the box. Anything else, even "no", leaves it unchecked and is read back as
    // empty.
    return {casilla, [casilla] { return casilla->isChecked() ? QStringLiteral("yes") : QString(); },
            [casilla](const QString& valor) { casilla->setChecked(valor == QLatin1String("yes")); },
            [casilla](QObject* quien, const std::function<void()>& hace) {
                // clicked comes only from the user, not from setChecked.
                QObject::connect(casilla, &QCheckBox::clicked, quien, [hace] { hace(); });
            }};
}

EditorNCReport CreaColor()
{
    EditorNCReport editor = CreaLinea();
    // Holds as long as CreaLinea makes a QLineEdit.
    auto* linea = static_cast<QLineEdit*>(editor.widget);
    linea->setPlaceholderText(QStringLiteral("#rrggbb"));
    QAction* elige = linea->addAction(ZCIconos::Get(ZCIconos::Paleta), QLineEdit::TrailingPosition);
    elige->setToolTip(TextoEditor(QT_TRANSLATE_NOOP("EditorAtributoNCReport", "Elegir un color")));
    QObject::connect(elige, &QAction::triggered, linea, [linea] {
        const QColor color = QColorDialog::getColor(QColor(linea->text()), linea->window());
        // The colour is not valid when the dialog is cancelled, and the text stays.
        if (!color.isValid())
            return;
        linea->setText(color.name());
        // setText does not send this signal, so the callback would not hear of the chosen colour.
        emit linea->editingFinished();
    });
    return editor;
}

EditorNCReport CreaPapel()
{
    QVector<QPair<QString, QString>> papeles{{SinIndicar(), QString()}};
    for (int i = 0; i <= QPageSize::LastPageSize; ++i) {
        const auto id = QPageSize::PageSizeId(i);
        // The user sees the name, the attribute gets Qt's key. Custom has no size of its own and
        // is left out.
        if (id != QPageSize::Custom)
            papeles.append({QPageSize::name(id), QPageSize::key(id)});
    }
    return CreaLista(papeles);
}

} // namespace

// The ids are used only for attributes that name a data source or a group. Types without a special
// widget end in a plain line of text.
EditorAtributoNCReport EditorAtributoNCReport::Crea(const AtributoNCReport& atributo, const QStringList& ids)
{
    QVector<QPair<QString, QString>> entradas;
    switch (atributo.tipo) {
    case AtributoNCReport::Numero:
    case AtributoNCReport::Milimetros: return CreaNumero(atributo);
    case AtributoNCReport::SiNo: return CreaSiNo();
    case AtributoNCReport::Color: return CreaColor();
    case AtributoNCReport::Papel: return CreaPapel();
    case AtributoNCReport::Letra:
        entradas.append({SinIndicar(), QString()});
        for (const QString& familia : QFontDatabase().families())
            entradas.append({familia, familia});
        return CreaLista(entradas);
    case AtributoNCReport::Uno: {
        // The first one holds without the attribute.
        const QStringList valores = atributo.GetValores();
        // The first value is stored as empty, so choosing it removes the attribute.
        for (const QString& valor : valores)
            entradas.append({TextoNCReport(valor), valor == valores.first() ? QString() : valor});
        EditorAtributoNCReport editor = CreaLista(entradas);
        // Copies of the plain functions, taken before they are replaced; the new ones would
        // otherwise call themselves.
        const auto pon = editor.pon;
        const auto lee = editor.lee;
        // Shared by both functions and by all copies of the editor, so that reading knows what was
        // set last.
        auto escrito = std::make_shared<QString>();
        editor.pon = [=](const QString& valor) {
            *escrito = valor;
            pon(valor == valores.first() ? QString() : valor);
        };
        // Keeps a first value that was written out. With "a" and "b", setting "a" shows the first
        // entry and reads "a", while setting "" shows the same entry and reads "". Once the user
        // picks "b", it reads "b". The list of values must not be empty.
        editor.lee = [=] { return lee().isEmpty() && *escrito == valores.first() ? *escrito : lee(); };
        return editor;
    }
    case AtributoNCReport::Datos:
    case AtributoNCReport::Grupo:
        entradas.append({SinIndicar(), QString()});
        for (const QString& id : ids)
            entradas.append({id, id});
        return CreaLista(entradas);
    case AtributoNCReport::Texto:
    case AtributoNCReport::Formula:
    case AtributoNCReport::Modelo:
    case AtributoNCReport::Margenes: break;
    }
    EditorAtributoNCReport editor = CreaLinea();
    // The order of the four numbers cannot be seen in a plain line, so the tooltip tells it.
    if (atributo.tipo == AtributoNCReport::Margenes)
        editor.widget->setToolTip(TextoEditor(
            QT_TRANSLATE_NOOP("EditorAtributoNCReport", "Izquierdo, superior, derecho e inferior, en milímetros")));
    return editor;
}
