/*
 * Asks for consent before an installation that changes or loses records. Each proposed change gets
 * a tick box under its question, and each toggle updates the dialog's own copy of the changes and
 * recounts the losses. The caller's list is replaced only when Pregunta() ends with acceptance, so
 * cancelling leaves it untouched.
 */
#include "devgui/wizards/installation/ZCCambiosInstalacionDlg.h"

#include <QCheckBox>
#include <QDialogButtonBox>
#include <QLabel>
#include <QPushButton>
#include <QRegularExpression>
#include <QScrollArea>
#include <QVBoxLayout>

ZCCambiosInstalacionDlg::ZCCambiosInstalacionDlg(const QString& solucion, const CambiosInstalacion& cambios,
                                                 QWidget* parent)
    : QDialog(parent), m_cambios(cambios), m_titulo(new QLabel), m_perdidas(new QLabel), m_consejo(new QLabel),
      m_conserva(new QCheckBox(tr("Conservarlo en el &servidor, por si vuelve")))
{
    setWindowTitle(tr("Instalar %1").arg(solucion));
    // Plain text, so that names with angle brackets are shown as they are.
    m_perdidas->setTextFormat(Qt::PlainText);
    m_perdidas->setIndent(fontMetrics().averageCharWidth() * 2);
    m_perdidas->setTextInteractionFlags(Qt::TextSelectableByMouse);
    m_consejo->setTextFormat(Qt::PlainText);
    m_consejo->setWordWrap(true);
    m_conserva->setChecked(true);

    auto* lista = new QWidget;
    auto* filas = new QVBoxLayout(lista);
    filas->addWidget(m_titulo);
    filas->addWidget(m_perdidas);
    filas->addWidget(m_consejo);
    QHash<QString, QVBoxLayout*> preguntas;
    for (int i = 0; i < m_cambios.size(); ++i) {
        if (!m_cambios.at(i).EsPropuesta())
            continue;
        // A question not seen before gives a null layout, which is filled in through the
        // reference. Proposals with the same question thus gather under one heading, even if they
        // are not neighbours in the list.
        QVBoxLayout*& suyas = preguntas[m_cambios.at(i).GetPregunta()];
        if (!suyas) {
            suyas = new QVBoxLayout;
            suyas->addWidget(new QLabel(m_cambios.at(i).GetPregunta()));
            filas->addLayout(suyas);
        }
        // It does not break its text by itself.
        static const QRegularExpression linea(QStringLiteral("(.{70}\\S*) "));
        // Ampersands are doubled or they would be taken for shortcut keys. The expression then
        // takes 70 characters, goes on to the end of the word and turns the next space into a line
        // break: if a word spans characters 68 to 75, the break comes after 75.
        auto* marca = new QCheckBox(m_cambios.at(i)
                                        .GetTexto()
                                        .replace(QLatin1Char('&'), QLatin1String("&&"))
                                        .replace(linea, QStringLiteral("\\1\n")));
        marca->setChecked(m_cambios.at(i).aceptado);
        // The index is captured, so m_cambios must keep its order and size while the dialog lives.
        connect(marca, &QCheckBox::toggled, this, [this, i](bool si) {
            m_cambios[i].aceptado = si;
            CuentaPerdidas();
        });
        suyas->addWidget(marca);
    }
    filas->addStretch();

    auto* zona = new QScrollArea;
    zona->setFrameShape(QFrame::NoFrame);
    zona->setWidgetResizable(true);
    zona->setWidget(lista);
    auto* botones = new QDialogButtonBox(QDialogButtonBox::Cancel);
    botones->addButton(tr("&Instalar"), QDialogButtonBox::AcceptRole)->setAutoDefault(false);
    // Enter leads to cancelling: the install button cannot become the default by getting the
    // focus, and without an explicit default the button box would pick the accepting one.
    botones->button(QDialogButtonBox::Cancel)->setDefault(true);
    connect(botones, &QDialogButtonBox::accepted, this, &QDialog::accept);
    connect(botones, &QDialogButtonBox::rejected, this, &QDialog::reject);
    auto* todo = new QVBoxLayout(this);
    todo->addWidget(zona);
    todo->addWidget(m_conserva);
    todo->addWidget(botones);
    // Only now do the labels and the tick box all have parents; setVisible(true) on a widget
    // without one would open it as a window. The texts are also needed for the size below.
    CuentaPerdidas();
    botones->button(QDialogButtonBox::Cancel)->setFocus();
    // As wide as the longest line, which is broken where that is too much.
    const int ancho = qBound(420, lista->sizeHint().width() + 40, 800);
    // Wrapping is turned on after measuring, since the width should come from the unbroken lines.
    // A list 500 wide gives 540, one 900 wide gives 800 and is wrapped.
    m_perdidas->setWordWrap(true);
    resize(ancho, qBound(200, lista->heightForWidth(ancho - 40) + 120, 600));
}

void ZCCambiosInstalacionDlg::CuentaPerdidas()
{
    QStringList perdidas;
    bool seQuita = false; // keeping it would not help what stays and stops working
    // Whatever is not accepted counts as lost, so unticking a proposal adds a line and ticking it
    // takes the line away.
    for (const ZCCambioInstalacion& cambio : qAsConst(m_cambios))
        if (!cambio.aceptado) {
            perdidas.append(QStringLiteral("– ") + cambio.GetPerdida().GetTexto());
            seQuita |= cambio.SeConserva();
        }
    m_titulo->setText(ZCCambioInstalacion::GetTitulo(m_cambios));
    m_perdidas->setText(perdidas.join(QLatin1Char('\n')));
    m_consejo->setText(ZCCambioInstalacion::GetConsejo(m_cambios));
    m_consejo->setVisible(!m_consejo->text().isEmpty());
    m_titulo->setVisible(!perdidas.isEmpty());
    m_perdidas->setVisible(!perdidas.isEmpty());
    // Offered only if at least one of the losses is something that can be kept.
    m_conserva->setVisible(seQuita);
}

// Goes by the tick alone, whether or not the box is showing.
bool ZCCambiosInstalacionDlg::Conserva() const { return m_conserva->isChecked(); }

bool ZCCambiosInstalacionDlg::Pregunta(const QString& solucion, CambiosInstalacion& cambios, bool& conserva,
                                       QWidget* parent)
{
    ZCCambiosInstalacionDlg dialogo(solucion, cambios, parent);
    if (dialogo.exec() != Accepted)
        return false;
    // Copied, because GetCambios() refers to a member of the dialog, which ends with this
    // function.
    cambios = dialogo.GetCambios();
    conserva = dialogo.Conserva();
    return true;
}

#include "moc_ZCCambiosInstalacionDlg.cpp"
