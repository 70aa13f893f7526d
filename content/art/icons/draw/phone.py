# python3 phone.py: writes what the phone's screen is built from
import os
art = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', '..')
out = os.path.join(art, 'icons', '')
def w(name,wd,ht,body):
    open(out+name+'.svg','w').write(f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {wd} {ht}" width="{wd}" height="{ht}">{body}</svg>\n')
# the body: a light rim, the dark case, the screen's ground
w('phone-body',240,240,'<rect width="240" height="240" rx="94" fill="#7A5286"/><rect x="4" y="4" width="232" height="232" rx="90" fill="#33213E"/><rect x="22" y="22" width="196" height="196" rx="72" fill="#FFEDEE"/>')
w('phone-screen',160,160,'<rect width="160" height="160" rx="72" fill="#FFFFFF"/>')
w('phone-sheet',200,200,'<path d="M0 48A48 48 0 0 1 48 0H152A48 48 0 0 1 200 48V128A72 72 0 0 1 128 200H72A72 72 0 0 1 0 128z" fill="#FFF7F1"/>')
# her bubble has its tail at the lower left, yours at the lower right
w('bubble-hers',120,108,'<path d="M50 0H82A38 38 0 0 1 120 38V62A38 38 0 0 1 82 100H46C38 100 31 98 26 94C20 100 10 105 0 104C8 98 12 90 12 78V38A38 38 0 0 1 50 0z" fill="#FFFFFF"/>')
w('bubble-yours',120,108,'<path d="M70 0H38A38 38 0 0 0 0 38V62A38 38 0 0 0 38 100H74C82 100 89 98 94 94C100 100 110 105 120 104C112 98 108 90 108 78V38A38 38 0 0 0 70 0z" fill="#CF2B5B"/>')
stripes=''.join(f'<path d="M{x} 0h83v196h-83z" fill="#F57F9B"/>' for x in range(83,996,166))
w('phone-top',996,196,f'<clipPath id="k"><path d="M0 196V72A72 72 0 0 1 72 0H924A72 72 0 0 1 996 72V196z"/></clipPath><g clip-path="url(#k)"><path d="M0 0H996V196H0z" fill="#E5426E"/>{stripes}</g>')
heart='M0 -9C-9 -24 -32 -18 -28 2C-25 16 -8 26 0 34C8 26 25 16 28 2C32 -18 9 -24 0 -9z'
talk='M0 -20C17 -20 28 -11 28 1C28 13 17 22 0 22C-4 22 -7 21 -10 20C-14 25 -20 27 -26 27C-23 24 -21 20 -22 16C-26 12 -28 7 -28 1C-28 -11 -17 -20 0 -20z'
pat=''
for r in range(16):
    for c in range(8):
        if (r+c)%2: continue
        pat+=f'<path transform="translate({60+c*126} {60+r*110}) scale(.44)" d="{heart if r%2==0 else talk}"/>'
w('phone-wall',996,1740,f'<g fill="#F5A9BA" fill-opacity="0.2">{pat}</g>')
# someone whose picture nobody has seen yet
w('unknown-contact',128,128,'<circle cx="64" cy="64" r="64" fill="#C9B6CF"/><path d="M64 28a22 22 0 0 1 22 22c0 13-9 24-22 24S42 63 42 50a22 22 0 0 1 22-22zM22 112c2-22 20-32 42-32s40 10 42 32a64 64 0 0 1-84 0z" fill="#8E76A0"/>')
w('photo-cut',468,418,'<rect width="468" height="418" rx="22" fill="#FFFFFF"/>')
w('phone-face',128,128,'<circle cx="64" cy="64" r="64" fill="#FFFFFF"/>')
w('phone-face-rim',136,136,'<circle cx="68" cy="68" r="65" fill="none" stroke="#4B2346" stroke-width="5"/>')
p=open(out+'phone.svg').read()
waves='<path d="M9 22q-5 9 1 19M55 24q5 9 -1 19" fill="none" stroke="#E5426E" stroke-width="4.4" stroke-linecap="round"/>'
open(out+'phone-news.svg','w').write(p.replace('</svg>',waves+'</svg>'))
big=''
import random
random.seed(4)
for i in range(14):
    x,y,r=random.randrange(0,1080),random.randrange(0,1920),random.randrange(20,90)
    big+=f'<circle cx="{x}" cy="{y}" r="{r}"/>'
open(os.path.join(art, 'places', 'wall-dusk.svg'), 'w').write(f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1080 1920"><linearGradient id="g" x2="0" y2="1"><stop offset="0" stop-color="#5C3B70"/><stop offset="0.6" stop-color="#94557F"/><stop offset="1" stop-color="#D27F93"/></linearGradient><path d="M0 0H1080V1920H0z" fill="url(#g)"/><g fill="#FFFFFF" fill-opacity="0.05">{big}</g></svg>\n')
