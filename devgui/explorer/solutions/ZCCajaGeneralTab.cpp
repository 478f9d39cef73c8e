/*
 * Builds the form for a box's names, icons and password. The constructor creates the fields and
 * arranges them, and since most of them are public members, the code that owns the tab reads and
 * writes them directly. Only the line about the solution is private, and SetSitio fills it.
 */
#include "devgui/explorer/solutions/ZCCajaGeneralTab.h"

#include "core/protocol/ZCSitio.h"
#include "devgui/image/ZImageEdit.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QGroupBox>
#include <QLabel>
#include <QLineEdit>
#include <QStyle>
#include <QVBoxLayout>

ZCCajaGeneralTab::ZCCajaGeneralTab(QWidget* parent)
    : QWidget(parent), m_nombre(new QLineEdit), m_version(new QLineEdit), m_alias(new QLineEdit),
      m_fichero(new QLineEdit), m_guardada(new QLineEdit), m_historia(new QLineEdit), m_password(new QLineEdit),
      m_repetida(new QLineEdit), m_icono32(new ZImageEdit(this, true, Qt::AlignRight)),
      m_icono64(new ZImageEdit(this, true, Qt::AlignRight)), m_iconoSitio(new QLabel), m_textoSitio(new QLabel)
{
    auto* solucion = new QGroupBox(tr("Solución:"));
    auto* filaSolucion = new QHBoxLayout(solucion);
    filaSolucion->addWidget(m_iconoSitio);
    filaSolucion->addWidget(m_textoSitio);
    filaSolucion->addStretch();

    auto* rejilla = new QGridLayout;
    rejilla->setColumnStretch(0, 3);
    rejilla->setColumnStretch(1, 1);
    const struct
    {
        QString texto;
        QLineEdit* campo;
    } campos[] = {{tr("Nombre:"), m_nombre},           {tr("Versión:"), m_version},   {tr("Alias:"), m_alias},
                  {tr("Id. del fichero:"), m_fichero}, {tr("Guardada:"), m_guardada}, {tr("Nº Historia:"), m_historia}};
    // The integer divisions put each label in an even row and its field in the row below. For i =
    // 3, "Id. del fichero:" goes to row 2, column 1, and m_fichero to row 3, column 1.
    for (int i = 0; i < 6; ++i) {
        auto* etiqueta = new QLabel(campos[i].texto);
        etiqueta->setBuddy(campos[i].campo);
        rejilla->addWidget(etiqueta, i / 2 * 2, i % 2);
        rejilla->addWidget(campos[i].campo, i / 2 * 2 + 1, i % 2);
    }
    // Read-only but still enabled, so its text can be selected and copied, unlike the two fields
    // below, which are disabled too and take no focus.
    m_fichero->setReadOnly(true);
    for (QLineEdit* campo : {m_guardada, m_historia}) {
        campo->setReadOnly(true);
        campo->setEnabled(false);
        campo->setAlignment(Qt::AlignHCenter);
    }

    // The icon editors grow with the frame of the current style. A frame of 2 gives 96 by 40 for
    // the small one and 96 by 72 for the large one.
    const int marco = style()->pixelMetric(QStyle::PM_DefaultFrameWidth);
    m_icono32->setFixedSize(4 * marco + 88, 2 * marco + 36);
    m_icono64->setFixedSize(4 * marco + 88, 2 * marco + 68);
    auto* iconos = new QVBoxLayout;
    iconos->addWidget(new QLabel(tr("Icono 32x32:")));
    iconos->addWidget(m_icono32);
    iconos->addWidget(new QLabel(tr("Icono 64x64:")));
    iconos->addWidget(m_icono64);
    auto* filaDatos = new QHBoxLayout;
    filaDatos->addLayout(rejilla, 1);
    filaDatos->addLayout(iconos);

    auto* proteccion = new QGroupBox(tr("Protección contra edición"));
    auto* claves = new QGridLayout(proteccion);
    auto* candado = new QLabel;
    candado->setPixmap(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_delete, 0).pixmap(16));
    claves->addWidget(candado, 0, 0);
    claves->addWidget(new QLabel(tr("Contraseña")), 0, 1);
    claves->addWidget(m_password, 1, 1);
    claves->addWidget(new QLabel(tr("Repetir contraseña")), 2, 1);
    claves->addWidget(m_repetida, 3, 1);
    m_password->setEchoMode(QLineEdit::Password);
    m_repetida->setEchoMode(QLineEdit::Password);

    // The fields were made without a parent. Adding the nested layouts and group boxes to this one
    // gives them the tab as an ancestor, so they are destroyed with it.
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(solucion);
    layout->addSpacing(5);
    layout->addLayout(filaDatos);
    layout->addWidget(proteccion);
    layout->addSpacing(5);
    layout->addStretch();
    // The focus goes along the form line by line, with an icon editor at the end of each.
    // setTabOrder wants both widgets in the same window, so this has to follow the layout.
    QWidget* orden[] = {m_nombre, m_version, m_icono32, m_alias, m_fichero, m_icono64};
    for (int i = 1; i < 6; ++i)
        setTabOrder(orden[i - 1], orden[i]);
}

// A null solution leaves the icon and text as they were.
void ZCCajaGeneralTab::SetSitio(const ZCSitio* sitio)
{
    if (!sitio)
        return;
    QString ruta;
    ZCSitio::GetMimeSourceIcos(sitio->estilo, ruta);
    m_iconoSitio->setPixmap(GetGestorRecursos()->GetIconoDeRuta(ruta).pixmap(16));
    // Names and servers come from outside the form, so the label must not take a "<" in them for
    // markup.
    m_textoSitio->setTextFormat(Qt::PlainText);
    m_textoSitio->setText(sitio->nombre + QLatin1Char(' ') + tr("en") + QLatin1Char(' ') +
                          (sitio->EsLocal() ? tr("Local") : sitio->servidor));
}

#include "moc_ZCCajaGeneralTab.cpp"
