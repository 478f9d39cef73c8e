/*
 * Shows the properties of a box in tabs and carries back what was changed in them. The
 * constructors build the tabs and fill them, from the box or with defaults; for an existing box,
 * Lee then takes a snapshot of the widgets into m_antes. On acceptance the password and the names
 * are checked and, where an existing box has changes, its lock is obtained. GetInfoCaja reads the
 * widgets once more and calls the setters of the box for the fields that differ from the snapshot.
 * For a new box the snapshot stays empty, so whatever was filled in counts as changed.
 */
#include "devgui/explorer/solutions/ZCCajaDialog.h"

#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/explorer/solutions/ZCCajaColoresTab.h"
#include "devgui/explorer/solutions/ZCCajaFontsTab.h"
#include "devgui/explorer/solutions/ZCCajaGeneralTab.h"
#include "devgui/explorer/solutions/ZCCajaHerenciaTab.h"
#include "devgui/explorer/solutions/ZCCajaIdiomasTab.h"
#include "devgui/image/ZImageEdit.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QLineEdit>
#include <QLocale>
#include <QPushButton>
#include <QSet>
#include <QTabWidget>
#include <QTextEdit>
#include <QVBoxLayout>

/// Stands in the fields for a password that nobody has touched. Of characters that nobody can type.
static QString PasswordSinCambiar()
{
    // Eleven characters, 0xE000 to 0xE00A, four times over make 44. Each call gives the same text,
    // so both password fields agree and match the snapshot until somebody edits them.
    QString grupo;
    for (int i = 0; i < 11; ++i)
        grupo += QChar(0xE000 + i);
    return grupo.repeated(4);
}

static void AvisaEnCaja(const QString& texto)
{
    GetGestorMensajes()->Send(ZCGestorMensajes::SalidaCaja, texto, ZCGestorMensajes::Aviso);
}

ZCCajaDialog::ZCCajaDialog(const ZCSitio* sitio, ZCMapCaja::ECajaTipo tipo, QWidget* parent) : QDialog(parent)
{
    ConstruyeControles();
    SetSitio(sitio);
    // Has to come before LlenaAllCajasHeredables, which decides by m_tipo whether application
    // boxes are offered.
    SetTipoCaja(tipo);
    setWindowTitle(tr("Nuevo proyecto"));
    LlenaAllCajasHeredables();
    SetIdiomasDefault();
    m_general->m_nombre->setFocus(Qt::OtherFocusReason);
}

ZCCajaDialog::ZCCajaDialog(const ZCMapCaja* caja, QWidget* parent)
    : QDialog(parent), m_caja(const_cast<ZCMapCaja*>(caja))
{
    ConstruyeControles();
    SetInfoCaja(caja);
    setWindowTitle(tr("Propiedades del proyecto"));
    LlenaAllCajasHeredables();
    // The snapshot is read from the widgets and not from the box, so a value that a widget returns
    // in another form than it was given does not count as a change. It must come after all
    // filling: whatever is put into the widgets later looks like an edit.
    m_antes = Lee();
    m_general->m_nombre->setFocus(Qt::OtherFocusReason);
}

void ZCCajaDialog::ConstruyeControles()
{
    // Runs before any setter, since those use the tabs through pointers that are null until now.
    // The tabs get their parent from the tab widget and the layouts, which thereby own them.
    m_pestanas = new QTabWidget;
    m_pestanas->setUsesScrollButtons(false); // there is room for all
    m_general = new ZCCajaGeneralTab;
    m_herencia = new ZCCajaHerenciaTab;
    m_colores = new ZCCajaColoresTab;
    m_fuentes = new ZCCajaFontsTab;
    m_idiomas = new ZCCajaIdiomasTab;
    m_comentarios = new QTextEdit;
    m_comentarios->setAcceptRichText(false);
    m_pestanas->addTab(m_general, tr("&General"));
    m_pestanas->addTab(m_herencia, tr("&Herencia"));
    m_pestanas->addTab(m_colores, tr("&Colores"));
    m_pestanas->addTab(m_fuentes, tr("&Fuentes"));
    m_pestanas->addTab(m_idiomas, tr("&Idiomas"));
    m_pestanas->addTab(m_comentarios, tr("Co&mentarios"));
    auto* aceptar = new QPushButton(tr("Aceptar"));
    auto* cancelar = new QPushButton(tr("Cancelar"));
    aceptar->setDefault(true);
    connect(aceptar, &QPushButton::clicked, this, &ZCCajaDialog::accept);
    connect(cancelar, &QPushButton::clicked, this, &ZCCajaDialog::reject);
    auto* botones = new QHBoxLayout;
    botones->addStretch();
    botones->addWidget(aceptar);
    botones->addWidget(cancelar);
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(m_pestanas);
    layout->addLayout(botones);
}

void ZCCajaDialog::SetSitio(const ZCSitio* sitio) { m_general->SetSitio(sitio); }

void ZCCajaDialog::SetTipoCaja(ZCMapCaja::ECajaTipo tipo)
{
    m_tipo = tipo;
    QString ruta;
    ZCMapCaja::GetNameMimeSourceCajaTipo(tipo, ruta, 0);
    setWindowIcon(GetGestorRecursos()->GetIconoDeRuta(ruta));
}

void ZCCajaDialog::LlenaAllCajasHeredables()
{
    QList<ZCMapCaja*> cajas = GetEstibador()->GetCajasDatos();
    if (m_tipo == ZCMapCaja::cajaAplicacion)
        cajas += GetEstibador()->GetCajasAplicacion();
    // A new box is offered every candidate. An existing one is not offered itself, nor the boxes
    // it inherits from already, nor those that inherit from it, directly or through others, since
    // that would close a circle: if B inherits from A, then A is not offered B.
    for (const ZCMapCaja* caja : qAsConst(cajas))
        if (!m_caja || (caja != m_caja && !m_caja->HeredasDeLaCaja(caja->GetIdentificador()) &&
                        !caja->HeredasDeLaCaja_Recursivo(m_caja->GetIdentificador())))
            m_herencia->AddHeredable(caja);
}

void ZCCajaDialog::SetIdiomasDefault()
{
    QList<QLocale> idiomas;
    ZCMapCaja::GetIdiomasDefault(idiomas);
    for (const QLocale& idioma : qAsConst(idiomas))
        m_idiomas->AddIdioma(idioma);
}

void ZCCajaDialog::SetInfoCaja(const ZCMapCaja* caja)
{
    m_general->m_nombre->setText(caja->GetNombre());
    m_general->m_version->setText(caja->GetVersion());
    m_general->m_alias->setText(caja->GetAlias());
    m_general->m_fichero->setText(caja->GetIdentificador());
    SetBuildNumber(caja->GetBuild());
    SetBuildDateTime(caja->GetFechaBuild());
    if (caja->TienePassword())
        for (QLineEdit* campo : {m_general->m_password, m_general->m_repetida})
            campo->setText(PasswordSinCambiar());
    m_comentarios->setPlainText(caja->GetComentarios());
    if (const ZCImagen* icono = caja->GetMainIco(32))
        m_general->m_icono32->SetImagen(icono->GetImage());
    if (const ZCImagen* icono = caja->GetMainIco(64))
        m_general->m_icono64->SetImagen(icono->GetImage());
    SetSitio(caja->GetSitio());
    SetTipoCaja(caja->GetTipo());
    SetHerencia();
    m_colores->SetPaletas(&caja->GetPaletas());
    SetIdiomas();
    QMapIterator<QString, QFont> fuentes = caja->GetIteratorDefinesFont();
    m_fuentes->SetFonts(fuentes);
}

void ZCCajaDialog::SetHerencia()
{
    const QStringList& ids = m_caja->GetIDCajasHeredadas();
    // The three lists run in parallel by index. value() gives an empty string where names or
    // versions are fewer than identifiers, so such a box is still listed.
    for (int i = 0; i < ids.size(); ++i)
        m_herencia->AddHeredada(ids.at(i), m_caja->GetNombresCajasHeredadas().value(i),
                                m_caja->GetVersionesCajasHeredadas().value(i));
}

void ZCCajaDialog::SetIdiomas()
{
    for (const QLocale& idioma : m_caja->GetIdiomas())
        m_idiomas->AddIdioma(idioma);
}

void ZCCajaDialog::SetBuildNumber(unsigned int build) { m_general->m_historia->setText(QString::number(build)); }
void ZCCajaDialog::SetBuildDateTime(const QDateTime& fecha)
{
    m_general->m_guardada->setText(QLocale::system().toString(fecha, QLocale::ShortFormat));
}

bool ZCCajaDialog::EsPasswordConfirmada() const
{
    return m_general->m_password->text() == m_general->m_repetida->text();
}

// What was changed

ZCCajaDialog::Info ZCCajaDialog::Lee() const
{
    // Serves the snapshot, the comparison and the writing back, so all three see the same form of
    // each value. Lists keep the order of their widgets, and another order therefore counts as a
    // change.
    Info info;
    info.nombre = m_general->m_nombre->text();
    info.version = m_general->m_version->text();
    info.alias = m_general->m_alias->text();
    info.comentarios = m_comentarios->toPlainText();
    info.password = m_general->m_password->text();
    info.icono32 = m_general->m_icono32->m_imagen;
    info.icono64 = m_general->m_icono64->m_imagen;
    m_herencia->GetHeredadas(info.heredadas, info.nombresHeredadas, info.versionesHeredadas);
    info.paletas = m_colores->GetPaletas();
    for (int row = 0; row < m_fuentes->GetNumeroFonts(); ++row)
        info.fuentes.append({m_fuentes->GetFontKeyAt(row), m_fuentes->GetFontAt(row)});
    info.idiomas = m_idiomas->GetIdiomas();
    return info;
}

bool ZCCajaDialog::HaCambiado() const
{
    const Info a = Lee();
    const Info& b = m_antes;
    // Of the inherited boxes only the identifiers are compared, not their names or versions. A
    // field added to Info needs a comparison here, without which accept would not ask for the
    // lock, and another in GetInfoCaja, which writes it.
    return a.nombre != b.nombre || a.version != b.version || a.alias != b.alias || a.comentarios != b.comentarios ||
           a.password != b.password || a.icono32 != b.icono32 || a.icono64 != b.icono64 || a.heredadas != b.heredadas ||
           a.paletas != b.paletas || a.fuentes != b.fuentes || a.idiomas != b.idiomas;
}

template<class T>
static QString GetRepetido(const QList<QPair<QString, T>>& lista)
{
    // Gives the first name to turn up a second time: for A, B, B, A that is B. Case matters, and
    // an empty result means that there is no repetition.
    QSet<QString> vistos;
    for (const auto& entrada : lista) {
        if (vistos.contains(entrada.first))
            return entrada.first;
        vistos.insert(entrada.first);
    }
    return {};
}

QString ZCCajaDialog::GetNombreDoble() const
{
    const Info info = Lee();
    const QString paleta = GetRepetido(info.paletas), fuente = GetRepetido(info.fuentes);
    if (!paleta.isEmpty())
        return tr("Hay dos paletas que se llaman %1.").arg(paleta);
    if (!fuente.isEmpty())
        return tr("Hay dos fuentes con la clave %1.").arg(fuente);
    // Empty keys need a search of their own, because GetRepetido returns an empty string for
    // "none".
    for (const auto& entrada : info.fuentes)
        if (entrada.first.isEmpty())
            return tr("La clave de la fuente está vacía");
    return {};
}

void ZCCajaDialog::accept()
{
    // The checks of the input come before the lock, so that none is requested while the dialog has
    // to stay open for a correction. A new box has nothing to lock and goes straight to the end.
    if (!EsPasswordConfirmada()) {
        AvisaEnCaja(tr("Contraseña no confirmada"));
        return;
    }
    const QString doble = GetNombreDoble();
    if (!doble.isEmpty()) {
        AvisaEnCaja(doble);
        return;
    }
    bool releida = false;
    if (m_caja && HaCambiado() && !GetEstibador()->BloquearCaja(m_caja, true, releida))
        return;
    QDialog::accept();
}

void ZCCajaDialog::GetInfoCaja(ZCMapCaja* caja)
{
    const Info info = Lee();
    const Info& antes = m_antes;
    if (info.nombre != antes.nombre)
        caja->SetNombre(info.nombre);
    if (info.version != antes.version)
        caja->SetVersion(info.version);
    if (info.alias != antes.alias)
        caja->SetAlias(info.alias);
    if (info.password != antes.password)
        caja->SetPassword(info.password);
    if (info.comentarios != antes.comentarios)
        caja->SetComentarios(info.comentarios);
    if (info.icono32 != antes.icono32)
        caja->SetMainIco(32, ZCImagen(info.icono32));
    if (info.icono64 != antes.icono64)
        caja->SetMainIco(64, ZCImagen(info.icono64));
    if (info.heredadas != antes.heredadas)
        caja->SetHerencia(info.heredadas, info.nombresHeredadas, info.versionesHeredadas);
    if (info.paletas != antes.paletas) {
        // The palettes are changed directly through the reference, not through a setter, so the
        // box is told here that it was modified. The map is emptied first, or renamed and deleted
        // palettes would remain under their old names.
        caja->SetModified();
        caja->GetPaletas().paletas.clear();
        for (const auto& paleta : info.paletas)
            caja->GetPaletas().paletas.insert(paleta.first, paleta.second);
    }
    if (info.fuentes != antes.fuentes) {
        caja->ClearDefinesFont();
        for (const auto& fuente : info.fuentes)
            caja->addDefineFont(fuente.first, fuente.second);
    }
    if (info.idiomas != antes.idiomas) {
        caja->ClearIdiomas();
        for (const QLocale& idioma : info.idiomas)
            caja->AddIdioma(idioma);
    }
    // Looks at the list from the widgets, after the block above has emptied that of the box: with
    // every language removed, the box gets the default locale. The name in the message is already
    // the new one, as SetNombre ran before.
    if (info.idiomas.isEmpty()) {
        caja->AddIdioma(QLocale());
        AvisaEnCaja(tr("El proyecto %1 ha de tener al menos un idioma.\n\nSe le ha añadido el idioma del sistema.")
                        .arg(caja->GetNombre()));
    }
}

#include "moc_ZCCajaDialog.cpp"
