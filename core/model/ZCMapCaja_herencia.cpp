#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>

namespace {

QString Clave(const ZCMapCaja* caja, const QString& nombre)
{
    return caja->GetIdentificador() + QLatin1Char(':') + nombre;
}

void ReuneFamilia(const ZCMapCaja* caja, QList<const ZCMapCaja*>& familia)
{
    if (!caja || familia.contains(caja))
        return;
    familia.append(caja);
    for (const ZCMapCaja* heredada : caja->GetCajasHeredadas())
        ReuneFamilia(heredada, familia);
}

} // namespace

QList<const ZCMapCaja*> ZCMapCaja::Familia() const
{
    QList<const ZCMapCaja*> familia;
    ReuneFamilia(this, familia);
    return familia;
}

void ZCMapCaja::SetCajasHeredadas(const QList<ZCMapCaja*>& cajas)
{
    if (m_heredadas == cajas)
        return; // threads read boxes while others come and go
    m_heredadas = cajas;
    OlvidaDerivado();
}

bool ZCMapCaja::AddCajaHeredada(ZCMapCaja* caja)
{
    if (HeredasDeLaCaja(caja->m_id))
        return false;
    AseguraEditable();
    while (m_heredadas.count() < m_idHeredadas.count())
        m_heredadas.append(nullptr);
    m_idHeredadas.append(caja->m_id);
    m_nombreHeredadas.append(caja->m_nombre);
    m_versionHeredadas.append(caja->m_version);
    m_heredadas.append(caja);
    SetModified();
    return true;
}

bool ZCMapCaja::RemoveCajaHeredada(int i)
{
    if (i < 0 || i >= m_idHeredadas.count())
        return false;
    m_idHeredadas.removeAt(i);
    for (QStringList* textos : {&m_nombreHeredadas, &m_versionHeredadas})
        if (i < textos->count())
            textos->removeAt(i);
    if (i < m_heredadas.count())
        m_heredadas.removeAt(i);
    OlvidaDerivado();
    return true;
}

void ZCMapCaja::ClearCajasHeredadas()
{
    AseguraEditable();
    m_idHeredadas.clear();
    m_nombreHeredadas.clear();
    m_versionHeredadas.clear();
    m_heredadas.clear();
    SetModified();
}

void ZCMapCaja::SetHerencia(const QStringList& ids, const QStringList& nombres, const QStringList& versiones)
{
    AseguraEditable();
    QList<ZCMapCaja*> heredadas;
    for (const QString& id : ids)
        heredadas.append(GetEstibador()->GetCaja(id));
    m_idHeredadas = ids;
    m_nombreHeredadas = nombres;
    m_versionHeredadas = versiones;
    m_heredadas = heredadas;
    SetModified();
}

int ZCMapCaja::GetIndexCajaHeredada(const QString& id) const { return m_idHeredadas.indexOf(id); }

bool ZCMapCaja::HeredasDeLaCaja(const QString& id) const { return m_idHeredadas.contains(id); }

bool ZCMapCaja::HeredasDeLaCaja_Recursivo(const QString& id) const
{
    const QList<const ZCMapCaja*> familia = Familia();
    return std::any_of(familia.begin(), familia.end(),
                       [&](const ZCMapCaja* caja) { return caja->HeredasDeLaCaja(id); });
}

bool ZCMapCaja::HayHerenciaDeDatos() const
{
    QList<const ZCMapCaja*> heredadas;
    GetAllCajasHeredadas(heredadas);
    return std::any_of(heredadas.begin(), heredadas.end(),
                       [](const ZCMapCaja* caja) { return caja->m_tipo == cajaDatos; });
}

void ZCMapCaja::GetAllCajasHeredadas(QList<const ZCMapCaja*>& cajas) const
{
    for (const ZCMapCaja* caja : Familia())
        if (caja != this && !cajas.contains(caja))
            cajas.append(caja);
}

void ZCMapCaja::RefreshNombreAndVersionCajasHeredadas()
{
    const int n = std::min({m_heredadas.count(), m_nombreHeredadas.count(), m_versionHeredadas.count()});
    for (int i = 0; i < n; ++i) {
        if (const ZCMapCaja* caja = m_heredadas.at(i)) {
            m_nombreHeredadas[i] = caja->m_nombre;
            m_versionHeredadas[i] = caja->m_version;
        }
    }
}

// Resources that a box shares with those below it

void ZCMapCaja::CargaGestorAllPaletasUid(ZCGestorPaletas& gestor) const
{
    for (const ZCMapCaja* caja : Familia())
        for (auto it = caja->m_paletas.paletas.begin(); it != caja->m_paletas.paletas.end(); ++it)
            gestor.paletas.insert(Clave(caja, it.key()), it.value());
}

const QFont* ZCMapCaja::findDefineFont(const QString& nombre) const
{
    const auto it = m_fuentes.constFind(nombre);
    return it == m_fuentes.constEnd() ? nullptr : &it.value();
}

bool ZCMapCaja::addDefineFont(const QString& nombre, const QFont& fuente)
{
    if (nombre.isEmpty() || m_fuentes.contains(nombre))
        return false;
    AseguraEditable();
    m_fuentes.insert(nombre, fuente);
    SetModified();
    return true;
}

void ZCMapCaja::ClearDefinesFont()
{
    AseguraEditable();
    m_fuentes.clear();
    SetModified();
}

void ZCMapCaja::CargaAllDefinesFontUid(QMap<QString, QFont>& fuentes) const
{
    for (const ZCMapCaja* caja : Familia())
        for (auto it = caja->m_fuentes.begin(); it != caja->m_fuentes.end(); ++it)
            fuentes.insert(Clave(caja, it.key()), it.value());
}

void ZCMapCaja::GetIdiomasDefault(QList<QLocale>& idiomas) { idiomas.append(QLocale()); }

void ZCMapCaja::AddIdiomasDefault()
{
    QList<QLocale> idiomas;
    GetIdiomasDefault(idiomas);
    for (const QLocale& idioma : qAsConst(idiomas))
        AddIdioma(idioma);
}

bool ZCMapCaja::AddIdioma(const QLocale& idioma)
{
    if (m_idiomas.contains(idioma))
        return false;
    AseguraEditable();
    m_idiomas.append(idioma);
    SetModified();
    return true;
}

void ZCMapCaja::ClearIdiomas()
{
    AseguraEditable();
    m_idiomas.clear();
    SetModified();
}
